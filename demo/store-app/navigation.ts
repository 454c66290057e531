import type { JsonRecord } from '#shared/records'
import { type AppRoute, isSameRoute } from './app-routes'

interface HistoryEntry extends AppRoute {
  /** The scroll position when the shopper left the page. */
  scroll: number
  /** Values stored by `usePageState`, such as a filter. */
  choices?: JsonRecord
}

export type Navigation = ReturnType<typeof createNavigation>

/**
 * The shopper's navigation history, beginning with the page of a tab. It is stored in the state of the browser's
 * current history entry, so it survives a reload. No browser entries are added, since the window around the preview has
 * its own history.
 */
export function createNavigation(history: Pick<History, 'state' | 'replaceState'>, view: Pick<Window, 'scrollY'>) {
  const listeners = new Set<() => void>()
  const entriesByTab = new Map<string, HistoryEntry[]>()
  let entries: HistoryEntry[] = restoreEntries(history.state)
  let choices = entries.at(-1)?.choices ?? {}

  const setEntries = (next: HistoryEntry[]) => {
    entries = next
    choices = next.at(-1)?.choices ?? {}
    history.replaceState({ entries }, '')
    for (const listener of listeners) listener()
  }
  const entriesToStore = () =>
    entries.map((entry, index) => (index === entries.length - 1 ? { ...entry, scroll: view.scrollY, choices } : entry))

  return {
    entries: () => entries,
    subscribe(listener: () => void) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    /** Returns a value that `usePageState` stored for the current page. */
    choice: (name: string) => choices[name],
    choose(name: string, value: unknown) {
      choices = { ...choices, [name]: value }
    },
    /** Opens a page on top of the current one. */
    open(route: AppRoute) {
      const currentEntry = entries.at(-1)
      const isCurrentPage = currentEntry && isSameRoute(currentEntry, route)
      setEntries([...(isCurrentPage ? entries.slice(0, -1) : entriesToStore()), { ...route, scroll: 0 }])
    },
    /** Opens a tab where the shopper left it. The current tab, or any tab with `resets`, returns to its first page. */
    openTab(route: AppRoute, { resets }: { resets: boolean }) {
      const [root] = entries
      const firstPage = [{ ...route, scroll: 0 }]
      if (!root || isSameRoute(root, route)) return setEntries(firstPage)
      entriesByTab.set(getRouteKey(root), entriesToStore())
      setEntries((!resets && entriesByTab.get(getRouteKey(route))) || firstPage)
    },
    /** Replaces the whole history with these pages and shows the last one. */
    start: (...routes: AppRoute[]) => setEntries(routes.map((route) => ({ ...route, scroll: 0 }))),
    replace: (route: AppRoute) => setEntries([...entries.slice(0, -1), { ...route, scroll: 0 }]),
    back: () => setEntries(entries.length > 1 ? entries.slice(0, -1) : [{ page: 'home', scroll: 0 }]),
    /** Stores the scroll position and the values of the current page, so that a reload restores them. */
    keep: () => history.replaceState({ entries: entriesToStore() }, ''),
  }
}

const getRouteKey = ({ page, id }: AppRoute) => `${page} ${id ?? ''}`

function restoreEntries(state: unknown): HistoryEntry[] {
  const entries = (state as { entries?: HistoryEntry[] } | null)?.entries
  return Array.isArray(entries) && entries.length > 0 ? entries : [{ page: 'home', scroll: 0 }]
}
