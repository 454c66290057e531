import { type DragEvent, useState } from 'react'

/** Lets files be dropped on an element: the handlers for it, and whether some hang over it that it would take. */
export function useFileDrop(onFiles: (files: File[]) => void, rests: (target: Element) => boolean = () => false) {
  const [isOver, setOver] = useState(false)
  const dropTarget = {
    onDragOver(event: DragEvent) {
      // Text that is dragged into a field is the field's own business.
      if (!event.dataTransfer.types.includes('Files')) return
      // Without this the browser opens the file in place of the window, also where none is taken.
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
