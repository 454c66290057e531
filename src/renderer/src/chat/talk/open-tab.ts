import { useSyncExternalStore } from 'react'
import type { TabId } from '#shared/tabs'
import { createListenerRegistry } from '../../listeners'

let openTab: TabId = 'simulator'
const listeners = createListenerRegistry()

/** Sets the open tab. Call before the tab renders, since its page may send a request immediately. */
export function noteTab(tab: TabId): void {
  if (tab === openTab) return
  openTab = tab
  listeners.notify()
}

export function currentTab(): TabId {
  return openTab
}

export const useCurrentTab = (): TabId => useSyncExternalStore(listeners.subscribe, currentTab)
