import { type DragEvent, useState } from 'react'

/**
 * Event handlers for an element that accepts dropped files, and whether files are being dragged over it. `rests` tells
 * whether the element accepts none at the moment.
 */
export function useFileDrop(onFiles: (files: File[]) => void, rests: (target: Element) => boolean = () => false) {
  const [isOver, setOver] = useState(false)
  const dropTarget = {
    onDragOver(event: DragEvent) {
      // Text that is dragged into a field is left to the field.
      if (!event.dataTransfer.types.includes('Files')) return
      // Otherwise the browser would open the file in place of the page, even where none is accepted.
      event.preventDefault()
      const takes = !rests(event.currentTarget)
      if (!takes) event.dataTransfer.dropEffect = 'none'
      setOver(takes)
    },
    onDragLeave(event: DragEvent) {
      if (!event.currentTarget.contains(event.relatedTarget as Node | null)) setOver(false)
    },
    onDrop(event: DragEvent) {
      const files = [...event.dataTransfer.files]
      if (files.length === 0) return
      event.preventDefault()
      setOver(false)
      if (!rests(event.currentTarget)) onFiles(files)
    },
  }
  return { isOver, dropTarget }
}
