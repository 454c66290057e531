import { type KeyboardEvent as ReactKeyboardEvent, type RefObject, useEffect, useEffectEvent } from 'react'

export type Keys = Readonly<Record<string, (() => void) | undefined>>

/**
 * What the keys do inside an element: the answer listens there. They are heard too while nothing has the focus, since a
 * button that was disabled or went away takes the focus with it. A key that acts here does nothing around the element.
 */
export function useKeys(element: RefObject<HTMLElement | null>, keys: Keys): (event: ReactKeyboardEvent) => void {
  function press(event: KeyboardEvent): boolean {
    // A button acts by itself.
    const isTaken = event.key === 'Enter' && (event.target as Element).closest('button')
    const act = keys[event.key]
    if (!act || isTaken || event.defaultPrevented) return false
    event.preventDefault()
    act()
    return true
  }

  const pressNowhere = useEffectEvent((event: KeyboardEvent) => {
    if (event.target === document.body && element.current) press(event)
  })
  useEffect(() => {
    const heard = (event: KeyboardEvent) => pressNowhere(event)
    document.addEventListener('keydown', heard)
    return () => document.removeEventListener('keydown', heard)
  }, [])

  return (event) => {
    if (press(event.nativeEvent)) event.stopPropagation()
  }
}
