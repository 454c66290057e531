import { type RefObject, useEffect, useState } from 'react'
import { placeOf, returnTo } from './keep-focus'

/** When the panel goes, the focus returns to where it was before, unless a press elsewhere has moved it on. */
export function useFocusReturn(panel: RefObject<HTMLElement | null>): void {
  // Read while drawing: by the time an effect runs, a field with `autoFocus` has taken the focus.
  const [before] = useState(() => {
    const { activeElement } = document
    return activeElement instanceof HTMLElement && activeElement !== document.body ? placeOf(activeElement) : null
  })
  useEffect(() => {
    const element = panel.current
    return () => {
      const isLost = document.activeElement === document.body || element?.contains(document.activeElement)
      if (isLost && before) returnTo(before)
    }
  }, [panel, before])
}

/** The `ref` of a button in whose place a form stood: the focus went with the form, unless the merchant has moved on. */
export function takeLostFocus(button: HTMLButtonElement | null): void {
  if (document.activeElement === document.body) button?.focus()
}

/** The `ref` of a button that is no longer needed once it was pressed: the control beside it takes the focus over. */
export function leaveFocusBeside(button: HTMLButtonElement | null): () => void {
  return () => {
    const beside = button?.nextElementSibling ?? button?.previousElementSibling
    if (document.activeElement !== button || !beside) return
    const heir = beside.matches(CONTROL) ? beside : beside.querySelector(CONTROL)
    if (heir instanceof HTMLElement) heir.focus()
  }
}

const CONTROL = ':is(button, input, textarea, [tabindex]):not([tabindex="-1"])'
