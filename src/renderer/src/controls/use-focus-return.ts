import { type RefObject, useEffect, useLayoutEffect, useState } from 'react'
import { cancelFocusRestoration, getFocusPosition, restoreFocus } from './restore-focus'

/** Returns the focus when the panel closes, unless the merchant has moved it elsewhere. */
export function useFocusReturn(panel: RefObject<HTMLElement | null>): void {
  // Read during the first render: when an effect runs, a field with `autoFocus` already has the focus.
  const [previousFocus] = useState(() => {
    const { activeElement } = document
    return activeElement instanceof HTMLElement && activeElement !== document.body
      ? getFocusPosition(activeElement)
      : null
  })
  // A removed field that was disabled while saving would pass the focus to a control nearby.
  useLayoutEffect(() => (previousFocus ? cancelFocusRestoration : undefined), [previousFocus])
  useEffect(() => {
    const element = panel.current
    return () => {
      const isLost = document.activeElement === document.body || element?.contains(document.activeElement)
      if (isLost && previousFocus) restoreFocus(previousFocus)
    }
  }, [panel, previousFocus])
}

/** A `ref` for a button that replaces a form. Takes over the focus that the removed form has lost. */
export function restoreLostFocus(button: HTMLButtonElement | null): void {
  if (document.activeElement === document.body) button?.focus()
}

/** A `ref` for a button that disappears when it is pressed. Moves the focus to the control next to it. */
export function passFocusOnUnmount(button: HTMLButtonElement | null): () => void {
  return () => {
    const neighbour = button?.nextElementSibling ?? button?.previousElementSibling
    if (document.activeElement !== button || !neighbour) return
    const control = neighbour.matches(FOCUSABLE) ? neighbour : neighbour.querySelector(FOCUSABLE)
    if (control instanceof HTMLElement) control.focus()
  }
}

const FOCUSABLE = ':is(button, input, textarea, [tabindex]):not([tabindex="-1"])'
