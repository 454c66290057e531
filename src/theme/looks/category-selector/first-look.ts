import type { StoreTheme } from '#shared/theme'
import type { NavScope } from './category-nav'
import { type CategoryNav, designOf, NAV_PAGES, type NavPage, resolveNav } from './category-nav-design'

/** What each page draws; null for the old selector. */
export type PageLooks = Record<NavPage, CategoryNav | null>

/*
 * A redesign that leaves the category selector as it was is told from one that does not by its first look. It is kept
 * for as long as the application runs, since one redesign can take several runs of the assistant.
 */
const firstLooks = new Map<string, PageLooks>()
const touchedPages = new Map<string, Set<NavPage>>()

/** Call this with the theme as it was, once the assistant's change of the selector was accepted. */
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

/** The selector before the assistant first changed it, and the pages where it did since; for `categoryNavFindings`. */
export function navBefore(storeId: string): { before: PageLooks | null; touched: NavPage[] } {
  return { before: firstLooks.get(storeId) ?? null, touched: [...(touchedPages.get(storeId) ?? [])] }
}
