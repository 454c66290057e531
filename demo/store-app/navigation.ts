import type { JsonRecord } from '#shared/records'
import { isSamePlace, type Place } from './places'

interface Entry extends Place {
  /** How far the page was scrolled when the shopper went on. */
  scroll: number
  /** What they had chosen there, such as a filter. */
  choices?: JsonRecord
}

export type Navigation = ReturnType<typeof openNavigation>

/**
 * The pages that a shopper went through. The first one is a tab's own page. They are kept with the browser's entry of
 * this page, so a reload comes back to them, and no entry is added: the window around the preview keeps its own.
 */
export function openNavigation(history: Pick<History, 'state' | 'replaceState'>, view: Pick<Window, 'scrollY'>) {
  const listeners = new Set<() => void>()
  const tabs = new Map<string, Entry[]>()
  let entries: Entry[] = savedEntries(history.state)
  let choices = entries.at(-1)?.choices ?? {}

  const go = (next: Entry[]) => {
    entries = next
    choices = next.at(-1)?.choices ?? {}
    history.replaceState({ entries }, '')
    for (const listener of listeners) listener()
  }
  const left = () =>
    entries.map((entry, at) => (at === entries.length - 1 ? { ...entry, scroll: view.scrollY, choices } : entry))

  return {
    entries: () => entries,
    subscribe(listener: () => void) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    /** What was chosen on the present page, by its name. */
    choice: (name: string) => choices[name],
    choose(name: string, value: unknown) {
      choices = { ...choices, [name]: value }
    },
    /** Opens a page over the present one. */
    open(place: Place) {
      const top = entries.at(-1)
      const again = top && isSamePlace(top, place)
      go([...(again ? entries.slice(0, -1) : left()), { ...place, scroll: 0 }])
    },
    /** Goes to a tab, where it was left. The tab that is open goes back to its first page, and so do all `afresh`. */
    openTab(place: Place, { afresh }: { afresh: boolean }) {
      const [root] = entries
      const first = [{ ...place, scroll: 0 }]
      if (!root || isSamePlace(root, place)) return go(first)
      tabs.set(nameOf(root), left())
      go((!afresh && tabs.get(nameOf(place))) || first)
    },
    /** Begins anew with these pages, the last one on top. */
    start: (...places: Place[]) => go(places.map((place) => ({ ...place, scroll: 0 }))),
    /** Puts another page in the place of the present one. */
    replace: (place: Place) => go([...entries.slice(0, -1), { ...place, scroll: 0 }]),
    back: () => go(entries.length > 1 ? entries.slice(0, -1) : [{ page: 'home', scroll: 0 }]),
    /** Keeps the present page as it is for a reload. */
    keep: () => history.replaceState({ entries: left() }, ''),
  }
}

const nameOf = ({ page, id }: Place) => `${page} ${id ?? ''}`

function savedEntries(state: unknown): Entry[] {
  const entries = (state as { entries?: Entry[] } | null)?.entries
  return Array.isArray(entries) && entries.length > 0 ? entries : [{ page: 'home', scroll: 0 }]
}
