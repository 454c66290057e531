import { NAV_GROUPS, type NavGroupId, type TabId } from '#shared/tabs'

function groupOf(tab: TabId): NavGroupId | null {
  return NAV_GROUPS.find(({ tabs }) => tabs.includes(tab))?.id ?? null
}

/** Parses the saved list of collapsed groups. Returns an empty set for invalid data. */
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

/** Whether a group is expanded. The group of the open tab can't be collapsed. */
export function isGroupOpen(group: NavGroupId, closed: ReadonlySet<NavGroupId>, active: TabId): boolean {
  return !closed.has(group) || groupOf(active) === group
}

export function toggleGroup(closed: ReadonlySet<NavGroupId>, group: NavGroupId): ReadonlySet<NavGroupId> {
  return new Set(closed.has(group) ? [...closed].filter((id) => id !== group) : [...closed, group])
}
