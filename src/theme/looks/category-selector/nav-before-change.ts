import type { StoreTheme } from '#shared/theme'
import type { CategoryNavScope } from './category-nav'
import { type CategoryNav, type CategoryNavPage, designOf, NAV_PAGES, resolveNav } from './category-nav-design'

/** The category selector of each page; null when the page shows the app's old selector. */
export type CategoryNavByPage = Record<CategoryNavPage, CategoryNav | null>

/**
 * The category selectors before the assistant's first change, by store id, to check later whether a redesign has
 * changed them. Kept until the application exits, since a redesign can take several runs of the assistant.
 */
const firstLook = new Map<string, CategoryNavByPage>()
const touchedPages = new Map<string, Set<CategoryNavPage>>()

/** Records the category selectors before a change. Call with the old theme, once the assistant's change is accepted. */
export function rememberBefore(storeId: string, theme: StoreTheme, scope: CategoryNavScope): void {
  if (!firstLook.has(storeId)) {
    const design = designOf(theme)
    const looks = NAV_PAGES.map((page) => [page, resolveNav(design, page)])
    firstLook.set(storeId, Object.fromEntries(looks) as CategoryNavByPage)
  }
  const touched = touchedPages.get(storeId) ?? new Set()
  for (const page of scope === 'global' ? NAV_PAGES : [scope]) touched.add(page)
  touchedPages.set(storeId, touched)
}

/** Returns the category selectors before the assistant's first change, and the pages that the assistant has changed. */
export function navBefore(storeId: string): { before: CategoryNavByPage | null; touched: CategoryNavPage[] } {
  return { before: firstLook.get(storeId) ?? null, touched: [...(touchedPages.get(storeId) ?? [])] }
}
