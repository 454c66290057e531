import type { PreviewOverlay } from '#shared/bridge'
import { isOneOf } from '#shared/designer/values'
import { getOwn } from '#shared/records'

/** Pages that a deep link can open in the app on a phone. */
const LINKABLE_PAGES: readonly string[] = [
  'home',
  'category',
  'categories',
  'search',
  'cart',
  'wishlist',
  'profile',
  'orders',
  'login',
  'register',
  'contactUs',
  'aboutCompany',
]

/** Pages of a single product or category, with the id that they need and the letter in their deep links. */
const ID_PAGES: Readonly<Record<string, { idName: keyof PageItemIds; letter: string }>> = {
  categoryPage: { idName: 'categoryId', letter: 'c' },
  productDetails: { idName: 'productId', letter: 'p' },
}

const ID_RE = /^[\w-]{1,64}$/

export interface PageItemIds {
  categoryId?: string | number
  productId?: string | number
}

export const isItemIdRequired = (page: string): boolean => getOwn(ID_PAGES, page) !== undefined

/** Returns the id that a page needs, such as `{ productId: '42' }`; null if it needs none or the id is invalid. */
export function previewIdParams(page: string, ids: PageItemIds): PageItemIds | null {
  const idName = getOwn(ID_PAGES, page)?.idName
  if (!idName) return null
  const id = ids[idName]
  const isValid = (typeof id === 'string' || Number.isFinite(id)) && ID_RE.test(String(id))
  return isValid ? { [idName]: String(id) } : null
}

/** Returns the deep link that opens a page on a phone; null if the page has none. */
export function previewPageLink(storeId: string, page: string): string | null {
  return ID_RE.test(storeId) && LINKABLE_PAGES.includes(page) ? `tessaly://${storeId}/s/${page}` : null
}

/** Returns the deep link to the page of a category or product; null if the page or its id is invalid. */
export function previewIdLink(storeId: string, page: string, ids: PageItemIds): string | null {
  const itemPage = getOwn(ID_PAGES, page)
  const params = previewIdParams(page, ids)
  return ID_RE.test(storeId) && itemPage && params
    ? `tessaly://${storeId}/${itemPage.letter}/${params[itemPage.idName]}`
    : null
}

/** Settings of the splash screen for the preview, which only loads the design, not the app's images. */
export interface SplashParams {
  image: string
  mode: 'full' | 'logo'
  bg?: string
  durationMs?: number
}

const SHOW_WHATS = ['popup', 'dropBanner', 'splash'] as const

export const isShowWhat = (value: unknown): value is PreviewOverlay => isOneOf(value, SHOW_WHATS)

/**
 * Returns the deep link that shows a banner or the splash screen again on a phone; null if the store id or the overlay
 * is invalid.
 */
export function previewShowLink(storeId: string, overlay: PreviewOverlay, splash: SplashParams | null): string | null {
  if (!ID_RE.test(storeId) || !isShowWhat(overlay)) return null
  const link = `tessaly://${storeId}/show/${overlay}`
  if (overlay !== 'splash' || !splash) return link
  const { image, mode, bg, durationMs } = splash
  const optional = { ...(bg && { bg }), ...(durationMs !== undefined && { durationMs: String(durationMs) }) }
  return `${link}?${new URLSearchParams({ image, mode, ...optional })}`
}
