import { type KeyboardEvent as ReactKeyboardEvent, type RefObject, useEffect, useEffectEvent } from 'react'

export type KeyHandlers = Readonly<Record<string, (() => void) | undefined>>

/**
 * Handles keyboard shortcuts for an element; returns its `onKeyDown`. The shortcuts also work while nothing has the
 * focus, such as after the focused button was removed, and Escape works wherever the focus is. Handled key events don't
 * bubble.
 */
export function useKeyboardShortcuts(
  element: RefObject<HTMLElement | null>,
  keys: KeyHandlers,
): (event: ReactKeyboardEvent) => void {
  function handleKey(event: KeyboardEvent): boolean {
    // Enter on a focused button presses the button, so the shortcut doesn't apply.
    const pressesButton = event.key === 'Enter' && (event.target as Element).closest('button')
    const handler = keys[event.key]
    if (!handler || pressesButton || event.defaultPrevented) return false
    event.preventDefault()
    handler()
    return true
  }

  const onOutsideKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if ((event.key === 'Escape' || event.target === document.body) && element.current) handleKey(event)
  })
  useEffect(() => {
    const listener = (event: KeyboardEvent) => onOutsideKeyDown(event)
    document.addEventListener('keydown', listener)
    return () => document.removeEventListener('keydown', listener)
  }, [])

  return (event) => {
    if (handleKey(event.nativeEvent)) event.stopPropagation()
  }
}
