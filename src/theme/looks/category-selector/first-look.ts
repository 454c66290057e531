import type { StoreTheme } from '#shared/theme'
import type { NavScope } from './category-nav'
import { type CategoryNav, designOf, NAV_PAGES, type NavPage, resolveNav } from './category-nav-design'

/** The selector that each page draws; null for the old one. */
export type PageLooks = Record<NavPage, CategoryNav | null>

/**
 * The selectors before the assistant first changed them. They tell whether a redesign has left the selector as it was.
 * They are kept until the application ends, since one redesign can take several runs of the assistant.
 */
const firstLooks = new Map<string, PageLooks>()
const touchedPages = new Map<string, Set<NavPage>>()

/** Records the selectors before a change. Call it with the old theme, once the assistant's change was accepted. */
export function rememberBefore(storeId: string, theme: StoreTheme, scope: NavScope): void {
  if (!firstLooks.has(storeId)) {
    const design = designOf(theme)
    const looks = NAV_PAGES.map((page) => [page, resolveNav(design, page)])
    firstLooks.set(storeId, Object.fromEntries(looks) as PageLooks)
  }
  const touched = touchedPages.get(storeId) ?? new Set()
  for (const page of scope === 'global' ? NAV_PAGES : [scope]) touched.add(page)
  touchedPages.set(storeId, touched)
}

/** Returns input for `categoryNavFindings`: the selectors before the assistant's first change, and changed pages. */
export function navBefore(storeId: string): { before: PageLooks | null; touched: NavPage[] } {
  return { before: firstLooks.get(storeId) ?? null, touched: [...(touchedPages.get(storeId) ?? [])] }
}
