import { DesignError } from '#shared/design-error'

/** Pages that can keep showing the tab bar. Excludes checkout, which never shows the bar. */
export const KEEP_PAGES: readonly string[] = [
  'home',
  'category',
  'productDetails',
  'cart',
  'wishlist',
  'profile',
  'login',
  'register',
  'contactUs',
  'aboutCompany',
  'orders',
  'orderDetail',
  'search',
  'custom',
]

/** Pages that keep showing the tab bar by default. */
export const DEFAULT_KEEP_ON_PAGES: readonly string[] = ['category']

export const MAX_PAGES_WITH_TAB_BAR = 12

/**
 * Validates the pages that keep showing the tab bar, and returns them without duplicates and aliases. Null resets them
 * to the store app's default.
 */
export function checkKeepOnPages(value: unknown): string[] | null {
  if (value === null) return null
  const pageList = KEEP_PAGES.join(', ')
  if (!Array.isArray(value)) {
    throw new DesignError(
      `tabBar.keepOnPages must be a list of page keys (${pageList}); [] for none, null for the default (${DEFAULT_KEEP_ON_PAGES.join(', ')}).`,
    )
  }
  const pages = new Set<string>()
  const problems: string[] = []
  for (const entry of value) {
    const name = typeof entry === 'string' ? entry : JSON.stringify(entry)
    const page = name === 'product' ? 'productDetails' : name
    if (/checkout|payment/i.test(page)) problems.push('checkout is locked: the tab bar is never added to it.')
    else if (KEEP_PAGES.includes(page)) pages.add(page)
    else problems.push(`"${name}" is not a page. Pages: ${pageList}.`)
  }
  if (pages.size > MAX_PAGES_WITH_TAB_BAR) problems.push(`at most ${MAX_PAGES_WITH_TAB_BAR} pages.`)
  if (problems.length > 0) throw new DesignError(`Nothing saved. tabBar.keepOnPages: ${problems.join(' ')}`)
  return [...pages]
}
