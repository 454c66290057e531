import { useState } from 'react'
import { getStoredValue, setStoredValue } from '../../../storage'

const HIDDEN_KEY = 'tsl_ai_designer_hidden'

/** Returns whether the Designer is open, and a function to toggle it. Closed until the merchant first opens it. */
export function useDesignerOpenState(): [open: boolean, toggle: () => void] {
  const [isOpen, setOpen] = useState(() => getStoredValue(HIDDEN_KEY) === '0')
  function toggle() {
    setStoredValue(HIDDEN_KEY, isOpen ? '1' : '0')
    setOpen(!isOpen)
  }
  return [isOpen, toggle]
}
