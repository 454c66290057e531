import { useCallback, useEffect, useState } from 'react'
import { getStoredValue, setStoredValue } from '../storage'

/** The colour themes of the window. They don't affect the design of a store's app. */
export const THEME_OPTIONS = ['light', 'dark', 'system'] as const
export type ThemeChoice = (typeof THEME_OPTIONS)[number]

const THEME_KEY = 'tsl_ai_theme'

export function storedTheme(): ThemeChoice {
  const stored = getStoredValue(THEME_KEY)
  return stored === 'dark' || stored === 'system' ? stored : 'light'
}

export function applyTheme(choice: ThemeChoice): void {
  const dark = choice === 'dark' || (choice === 'system' && getDarkModeQuery().matches)
  document.documentElement.dataset.theme = dark ? 'dark' : 'light'
}

/** The chosen theme and its setter. Only `App` calls this hook, and passes both to other components. */
export function useTheme(): [choice: ThemeChoice, set: (choice: ThemeChoice) => void] {
  const [choice, setChoice] = useState(storedTheme)

  useEffect(() => {
    applyTheme(choice)
    if (choice !== 'system') return
    const darkModeQuery = getDarkModeQuery()
    const onChange = () => applyTheme('system')
    darkModeQuery.addEventListener('change', onChange)
    return () => darkModeQuery.removeEventListener('change', onChange)
  }, [choice])

  const set = useCallback((next: ThemeChoice) => {
    setStoredValue(THEME_KEY, next)
    setChoice(next)
  }, [])
  return [choice, set]
}

function getDarkModeQuery(): MediaQueryList {
  return window.matchMedia('(prefers-color-scheme: dark)')
}
