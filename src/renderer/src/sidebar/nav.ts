import { NAV_GROUPS, type NavGroupId, type TabId } from '#shared/tabs'

/** Tabs that make sense only once the app has a finished build. */
const NEEDS_BUILD: readonly TabId[] = ['updates', 'marketing']

function groupOf(tab: TabId): NavGroupId | null {
  return NAV_GROUPS.find(({ tabs }) => tabs.includes(tab))?.id ?? null
}

/** The folded groups from the stored list. What can't be read counts as none. */
export function readClosed(raw: string | null): ReadonlySet<NavGroupId> {
  let stored: unknown
  try {
    stored = JSON.parse(raw ?? '[]')
  } catch {
    stored = []
  }
  const ids = NAV_GROUPS.map(({ id }) => id)
  return new Set(Array.isArray(stored) ? ids.filter((id) => stored.includes(id)) : [])
}

/** The group of the open tab never folds away. */
export function isGroupOpen(group: NavGroupId, closed: ReadonlySet<NavGroupId>, active: TabId): boolean {
  return !closed.has(group) || groupOf(active) === group
}

export function toggleGroup(closed: ReadonlySet<NavGroupId>, group: NavGroupId): ReadonlySet<NavGroupId> {
  return new Set(closed.has(group) ? [...closed].filter((id) => id !== group) : [...closed, group])
}

/** `hasBuild` and `uploaded` are null while they are not known: the tab is not drawn until its fact is certain. */
export function tabShown(tab: TabId, hasBuild: boolean | null, uploaded: boolean | null = null): boolean {
  if (tab === 'testing') return uploaded === true
  return !NEEDS_BUILD.includes(tab) || hasBuild === true
}

/** Where a merchant goes whose open tab has no place in the current store; null to stay. */
export function redirectFrom(tab: TabId, hasBuild: boolean | null, uploaded: boolean | null): TabId | null {
  // Both rules can hold at once, and then the second decides. A fact that is not known moves nobody.
  if (uploaded === false && tab === 'testing') return 'builds'
  return hasBuild === false && !tabShown(tab, false) ? 'simulator' : null
}
