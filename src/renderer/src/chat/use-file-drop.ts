import { type DragEvent, useState } from 'react'

/** Lets files be dropped on an element: the handlers for it, and whether some hang over it. */
export function useFileDrop(onFiles: (files: File[]) => void) {
  const [isDropping, setDropping] = useState(false)
  const dropTarget = {
    onDragOver: (event: DragEvent) => {
      // Text that is dragged into the message is the field's own business.
      if (!event.dataTransfer.types.includes('Files')) return
      event.preventDefault()
      setDropping(true)
    },
    onDragLeave: (event: DragEvent) => {
      if (!event.currentTarget.contains(event.relatedTarget as Node | null)) setDropping(false)
    },
    onDrop: (event: DragEvent) => {
      if (!isDropping) return
      event.preventDefault()
      setDropping(false)
      onFiles([...event.dataTransfer.files])
    },
  }
  return { isDropping, dropTarget }
}
