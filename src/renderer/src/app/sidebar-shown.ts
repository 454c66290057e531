import { useCallback, useEffect, useState } from 'react'
import { readStored, writeStored } from '../storage'

const HIDDEN_KEY = 'tsl_ai_sidebar_hidden'

/** Whether the sidebar shows, and the way to flip it. Its shortcut works from the first moment, behind a gate too. */
export function useSidebarShown(): [shown: boolean, toggle: () => void] {
  const [shown, setShown] = useState(() => readStored(HIDDEN_KEY) !== '1')

  const toggle = useCallback(() => {
    const next = readStored(HIDDEN_KEY) === '1'
    writeStored(HIDDEN_KEY, next ? '0' : '1')
    setShown(next)
  }, [])

  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      // With Alt the same key types a character on some keyboards.
      const isShortcut = (event.metaKey || event.ctrlKey) && !event.altKey
      if (!isShortcut || (event.key !== '\\' && event.code !== 'Backslash')) return
      event.preventDefault()
      toggle()
    }
    window.addEventListener('keydown', onKey)
    return () => window.removeEventListener('keydown', onKey)
  }, [toggle])

  return [shown, toggle]
}
