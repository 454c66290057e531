import { type RefObject, useEffect } from 'react'

/** Calls `onPress` for each mouse press outside the element, while `listening` is true. */
export function useOutsideClick(
  element: RefObject<HTMLElement | null>,
  listening: boolean,
  onPress: (event: MouseEvent) => void,
): void {
  useEffect(() => {
    if (!listening) return
    const onMouseDown = (event: MouseEvent) => {
      if (!element.current?.contains(event.target as Node)) onPress(event)
    }
    document.addEventListener('mousedown', onMouseDown, true)
    return () => document.removeEventListener('mousedown', onMouseDown, true)
  }, [element, listening, onPress])
}
