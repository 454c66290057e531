import type { KeyboardEvent } from 'react'

const LEFT_TO_RIGHT = ['ArrowLeft', 'ArrowRight'] as const
const RIGHT_TO_LEFT = ['ArrowRight', 'ArrowLeft'] as const

/** Selects the previous or next radio button with the arrow keys. Handled key events don't bubble. */
export function handleRadioKeys(event: KeyboardEvent<HTMLElement>): void {
  const [previousKey, nextKey] =
    event.currentTarget.closest<HTMLElement>('[dir]')?.dir === 'rtl' ? RIGHT_TO_LEFT : LEFT_TO_RIGHT
  const step = { ArrowUp: -1, [previousKey]: -1, ArrowDown: 1, [nextKey]: 1 }[event.key]
  if (!step) return
  event.preventDefault()
  event.stopPropagation()
  const buttons = [...event.currentTarget.querySelectorAll('button')]
  const next = buttons.at((buttons.indexOf(event.target as HTMLButtonElement) + step) % buttons.length)
  next?.focus()
  next?.click()
}
