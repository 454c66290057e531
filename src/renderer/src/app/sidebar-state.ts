import { useCallback, useEffect, useState, useSyncExternalStore } from 'react'
import { getStoredValue, setStoredValue } from '../storage'

const HIDDEN_KEY = 'tsl_ai_sidebar_hidden'
/** Matches a narrow window, or one with large text: the sidebar is then a drawer that covers part of the page. */
const NARROW_WINDOW_QUERY = '(width < 900px)'

export interface SidebarState {
  shown: boolean
  /** Whether the sidebar is a drawer that covers part of the page. */
  isDrawer: boolean
  toggle: () => void
  closeDrawer: () => void
}

/** Whether the sidebar is shown, with functions to change that. Also handles the keyboard shortcut, on every screen. */
export function useSidebarState(): SidebarState {
  const isDrawer = useMedia(NARROW_WINDOW_QUERY)
  const [shown, setShown] = useState(() => getStoredValue(HIDDEN_KEY) !== '1')
  const [isDrawerOpen, setDrawerOpen] = useState(false)
  const closeDrawer = useCallback(() => setDrawerOpen(false), [])

  const toggle = useCallback(() => {
    if (isDrawer) return setDrawerOpen((last) => !last)
    setStoredValue(HIDDEN_KEY, shown ? '1' : '0')
    setShown(!shown)
  }, [isDrawer, shown])

  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      // `defaultPrevented` means that an open menu has already handled Escape.
      if (event.key === 'Escape' && !event.defaultPrevented) closeDrawer()
      // On some keyboards, Ctrl+Alt with this key types a character.
      const isShortcut = (event.metaKey || event.ctrlKey) && !event.altKey
      if (!isShortcut || (event.key !== '\\' && event.code !== 'Backslash')) return
      event.preventDefault()
      toggle()
    }
    window.addEventListener('keydown', onKey)
    return () => window.removeEventListener('keydown', onKey)
  }, [toggle, closeDrawer])

  return { shown: isDrawer ? isDrawerOpen : shown, isDrawer, toggle, closeDrawer }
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
