import { type RefObject, useEffect } from 'react'

/** Calls `onPress` for each mouse press outside the element. */
export function useOutsideClick(element: RefObject<HTMLElement | null>, onPress: (event: MouseEvent) => void): void {
  useEffect(() => {
    const onMouseDown = (event: MouseEvent) => {
      if (!element.current?.contains(event.target as Node)) onPress(event)
    }
    document.addEventListener('mousedown', onMouseDown, true)
    return () => document.removeEventListener('mousedown', onMouseDown, true)
  }, [element, onPress])
}
