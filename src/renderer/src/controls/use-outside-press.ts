import { type RefObject, useEffect } from 'react'

/** Calls `onPress` for each mouse press outside the element, while `listening` is true. */
export function useOutsidePress(
  element: RefObject<HTMLElement | null>,
  listening: boolean,
  onPress: (event: MouseEvent) => void,
): void {
  useEffect(() => {
    if (!listening) return
    const heard = (event: MouseEvent) => {
      if (!element.current?.contains(event.target as Node)) onPress(event)
    }
    document.addEventListener('mousedown', heard, true)
    return () => document.removeEventListener('mousedown', heard, true)
  }, [element, listening, onPress])
}
