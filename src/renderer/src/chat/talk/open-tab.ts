import type { TabId } from '#shared/tabs'

let openTab: TabId = 'simulator'

/** The shell tells the chat at once: a tab that a listener opens is drawn only after the listener has sent its request. */
export function noteTab(tab: TabId): void {
  openTab = tab
}

export function currentTab(): TabId {
  return openTab
}
