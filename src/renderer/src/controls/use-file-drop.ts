import { type DragEvent, useState } from 'react'

/**
 * Returns event handlers for a drop zone, and whether files are being dragged over it. `isDisabled` returns true while
 * the element accepts no files.
 */
export function useFileDrop(onFiles: (files: File[]) => void, isDisabled: (target: Element) => boolean = () => false) {
  const [isOver, setOver] = useState(false)
  const dropTarget = {
    onDragOver(event: DragEvent) {
      // Ignore dragged text, which text fields handle themselves.
      if (!event.dataTransfer.types.includes('Files')) return
      // Always prevent the default, or the browser would open the file instead of the page.
      event.preventDefault()
      const acceptsFiles = !isDisabled(event.currentTarget)
      if (!acceptsFiles) event.dataTransfer.dropEffect = 'none'
      setOver(acceptsFiles)
    },
    onDragLeave(event: DragEvent) {
      if (!event.currentTarget.contains(event.relatedTarget as Node | null)) setOver(false)
    },
    onDrop(event: DragEvent) {
      const files = [...event.dataTransfer.files]
      if (files.length === 0) return
      event.preventDefault()
      setOver(false)
      if (!isDisabled(event.currentTarget)) onFiles(files)
    },
  }
  return { isOver, dropTarget }
}
