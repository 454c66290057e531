import type { TabId } from '#shared/tabs'

let openTab: TabId = 'simulator'

/** Sets the open tab. Call before the tab renders, since its page may send a request immediately. */
export function noteTab(tab: TabId): void {
  openTab = tab
}

export function currentTab(): TabId {
  return openTab
}
