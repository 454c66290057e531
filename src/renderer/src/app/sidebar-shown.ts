import { useCallback, useEffect, useState, useSyncExternalStore } from 'react'
import { readStored, writeStored } from '../storage'

const HIDDEN_KEY = 'tsl_ai_sidebar_hidden'
/** In less room, as with large letters, the sidebar lies over the page for as long as it is needed. */
const NARROW = '(width < 900px)'

export interface SidebarState {
  shown: boolean
  /** It lies over the page. */
  isDrawer: boolean
  toggle: () => void
  /** Puts it away where it lies over the page. */
  fold: () => void
}

/** Whether the sidebar shows, and the way to flip it. Its shortcut works from the first moment, behind a gate too. */
export function useSidebarShown(): SidebarState {
  const isDrawer = useMedia(NARROW)
  const [shown, setShown] = useState(() => readStored(HIDDEN_KEY) !== '1')
  const [isDrawn, setDrawn] = useState(false)
  const fold = useCallback(() => setDrawn(false), [])

  const toggle = useCallback(() => {
    if (isDrawer) return setDrawn((last) => !last)
    const next = readStored(HIDDEN_KEY) === '1'
    writeStored(HIDDEN_KEY, next ? '0' : '1')
    setShown(next)
  }, [isDrawer])

  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      // A menu that was open took the key.
      if (event.key === 'Escape' && !event.defaultPrevented) fold()
      // With Alt the same key types a character on some keyboards.
      const isShortcut = (event.metaKey || event.ctrlKey) && !event.altKey
      if (!isShortcut || (event.key !== '\\' && event.code !== 'Backslash')) return
      event.preventDefault()
      toggle()
    }
    window.addEventListener('keydown', onKey)
    return () => window.removeEventListener('keydown', onKey)
  }, [toggle, fold])

  return { shown: isDrawer ? isDrawn : shown, isDrawer, toggle, fold }
}

function useMedia(query: string): boolean {
  return useSyncExternalStore(
    (listener) => {
      const media = matchMedia(query)
      media.addEventListener('change', listener)
      return () => media.removeEventListener('change', listener)
    },
    () => matchMedia(query).matches,
  )
}
