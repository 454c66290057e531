import { type RefObject, useEffect, useEffectEvent } from 'react'
import { useFocusReturn } from './use-focus-return'

/**
 * What every open popup does with the keyboard. It hears the keys that are pressed inside its owner and those that are
 * pressed while nothing has the focus; the focus returns to the popup's button when it closes.
 */
export function usePopup(
  owner: RefObject<HTMLElement | null>,
  keys: Readonly<Record<string, (() => void) | undefined>>,
): void {
  useFocusReturn(owner)

  const onKey = useEffectEvent((event: KeyboardEvent) => {
    const target = event.target as Element
    // A button that was disabled or went away takes the focus with it.
    const isOurs = target === document.body || owner.current?.contains(target)
    // Enter also ends a word in Japanese or Chinese, and a button acts by itself.
    const isTaken = event.isComposing || (event.key === 'Enter' && target.closest('button'))
    const act = keys[event.key]
    if (!act || !isOurs || isTaken) return
    event.preventDefault()
    act()
  })
  useEffect(() => {
    const heard = (event: KeyboardEvent) => onKey(event)
    document.addEventListener('keydown', heard)
    return () => document.removeEventListener('keydown', heard)
  }, [])
}
