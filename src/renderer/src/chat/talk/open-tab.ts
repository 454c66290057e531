import { useSyncExternalStore } from 'react'
import type { TabId } from '#shared/tabs'
import { createListeners } from '../../listeners'

let openTab: TabId = 'simulator'
const listeners = createListeners()

/** Told at once: a tab is drawn only after whoever opened it has sent a request there. */
export function noteTab(tab: TabId): void {
  if (tab === openTab) return
  openTab = tab
  listeners.tell()
}

export function currentTab(): TabId {
  return openTab
}

export const useOpenTab = (): TabId => useSyncExternalStore(listeners.listen, currentTab)
