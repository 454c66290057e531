import { useSyncExternalStore } from 'react'
import type { TabId } from '#shared/tabs'
import { createListeners } from '../../listeners'

let openTab: TabId = 'simulator'
const listeners = createListeners()

/** The shell tells the chat at once: a tab that a listener opens is drawn only after the listener has sent its request. */
export function noteTab(tab: TabId): void {
  if (tab === openTab) return
  openTab = tab
  listeners.tell()
}

export function currentTab(): TabId {
  return openTab
}

export const useOpenTab = (): TabId => useSyncExternalStore(listeners.listen, currentTab)
