import type { JsonRecord } from '#shared/records'
import { findFirstText, parseLinkUrl, parseText, recordOrEmpty } from './look/saved-values'

/** The pages of the app, with the names that designs use for their settings. */
export const PAGES = [
  'home',
  'categories',
  'category',
  'search',
  'productDetails',
  'cart',
  'checkout',
  'wishlist',
  'profile',
  'orders',
  'orderDetail',
  'login',
  'register',
  'contactUs',
  'aboutCompany',
  'custom',
] as const

export type PageName = (typeof PAGES)[number]

/** A page of the app, with the id of the product, category or order that it shows. */
export interface AppRoute {
  page: PageName
  id?: string
  /** The initial text of the search page. An empty string focuses the search field. */
  query?: string
}

export const isSameRoute = (a: AppRoute, b: AppRoute) => a.page === b.page && a.id === b.id

/** The page for each screen name that tabs, buttons and icons use, in lower case. */
const SCREENS: Record<string, PageName> = {
  home: 'home',
  categories: 'categories',
  shop: 'categories',
  search: 'search',
  cart: 'cart',
  checkout: 'checkout',
  wishlist: 'wishlist',
  profile: 'profile',
  account: 'profile',
  myorders: 'orders',
  orders: 'orders',
  login: 'login',
  register: 'register',
  contactus: 'contactUs',
  aboutcompany: 'aboutCompany',
  about: 'aboutCompany',
  custom: 'custom',
}

export function parseScreenRoute(name: unknown): AppRoute | null {
  const screen = parseText(name)
    .replace(/[\s_-]|screen$/gi, '')
    .toLowerCase()
  return Object.hasOwn(SCREENS, screen) ? { page: SCREENS[screen] as PageName } : null
}

/** Returns the screen name that is reported to the desktop application, such as "ProductDetails". */
export const getScreenName = ({ page }: AppRoute): string =>
  page === 'category' ? 'CategoryPage' : page.charAt(0).toUpperCase() + page.slice(1)

export type LinkTarget = { route: AppRoute } | { url: string }

/**
 * Parses the target of a link; null if it is invalid. Sections save it as `linkType` and `linkValue`, tiles and buttons
 * as `type` and `target`, banners as `type` with an id, a screen or a URL.
 */
export function targetOf(link: unknown): LinkTarget | null {
  const { linkType, linkValue, type, target, id, screen, url, ...rest } = recordOrEmpty(link)
  const kind = findFirstText(linkType, type)
  const value = findFirstText(linkValue, target, id, screen, url, getLegacyId(rest))
  if (kind === 'product' && value) return { route: { page: 'productDetails', id: value } }
  if (kind === 'category' && value) return { route: { page: 'category', id: value } }
  if (kind === 'screen') {
    const route = parseScreenRoute(value)
    return route && { route }
  }
  const linkUrl = kind === 'url' || kind === 'link' ? parseLinkUrl(value) : undefined
  return linkUrl ? { url: linkUrl } : null
}

const getLegacyId = ({ productId, categoryId }: JsonRecord) => productId ?? categoryId
