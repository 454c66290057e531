import { useSyncExternalStore } from 'react'
import type { TabId } from '#shared/tabs'
import { createListeners } from '../../listeners'

let openTab: TabId = 'simulator'
const listeners = createListeners()

/** Call as soon as a tab is opened, before it renders: a request may be sent from there immediately. */
export function noteTab(tab: TabId): void {
  if (tab === openTab) return
  openTab = tab
  listeners.notify()
}

export function currentTab(): TabId {
  return openTab
}

export const useCurrentTab = (): TabId => useSyncExternalStore(listeners.subscribe, currentTab)
