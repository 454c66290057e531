import type { KeyboardEvent } from 'react'

/** Selects the previous or next radio button with the arrow keys. Handled key events don't bubble. */
export function handleRadioKeys(event: KeyboardEvent<HTMLElement>): void {
  const isRightToLeft = event.currentTarget.closest<HTMLElement>('[dir]')?.dir === 'rtl'
  const isPrevious = event.key === 'ArrowUp' || event.key === (isRightToLeft ? 'ArrowRight' : 'ArrowLeft')
  const isNext = event.key === 'ArrowDown' || event.key === (isRightToLeft ? 'ArrowLeft' : 'ArrowRight')
  if (!isPrevious && !isNext) return
  event.preventDefault()
  event.stopPropagation()
  const buttons = [...event.currentTarget.querySelectorAll('button')]
  const index = buttons.indexOf(event.target as HTMLButtonElement) + (isNext ? 1 : -1)
  // Continue at the other end. `at(-1)` is the last button.
  const button = buttons.at(index % buttons.length)
  button?.focus()
  button?.click()
}
