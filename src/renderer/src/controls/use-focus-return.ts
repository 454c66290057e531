import { type RefObject, useEffect, useState } from 'react'
import { focusPlaceOf, returnFocusTo } from './restore-focus'

/** When the panel closes, returns the focus to where it was before, unless the merchant has moved it elsewhere. */
export function useFocusReturn(panel: RefObject<HTMLElement | null>): void {
  // Read during the render: by the time an effect runs, a field with `autoFocus` has taken the focus.
  const [before] = useState(() => {
    const { activeElement } = document
    return activeElement instanceof HTMLElement && activeElement !== document.body ? focusPlaceOf(activeElement) : null
  })
  useEffect(() => {
    const element = panel.current
    return () => {
      const isLost = document.activeElement === document.body || element?.contains(document.activeElement)
      if (isLost && before) returnFocusTo(before)
    }
  }, [panel, before])
}

/** A `ref` for a button that replaces a form. It takes the focus of the form, unless the merchant has moved on. */
export function takeLostFocus(button: HTMLButtonElement | null): void {
  if (document.activeElement === document.body) button?.focus()
}

/** A `ref` for a button that disappears when it is pressed. The control beside it gets the focus. */
export function leaveFocusBeside(button: HTMLButtonElement | null): () => void {
  return () => {
    const beside = button?.nextElementSibling ?? button?.previousElementSibling
    if (document.activeElement !== button || !beside) return
    const heir = beside.matches(CONTROL) ? beside : beside.querySelector(CONTROL)
    if (heir instanceof HTMLElement) heir.focus()
  }
}

const CONTROL = ':is(button, input, textarea, [tabindex]):not([tabindex="-1"])'
