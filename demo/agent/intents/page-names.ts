import { getOwn } from '#shared/records'

/** The ids of the app's built-in pages, keyed by the name that merchants use. */
const PAGES: Readonly<Record<string, string>> = {
  product: 'productDetails',
  cart: 'cart',
  wishlist: 'wishlist',
  profile: 'profile',
  orders: 'orders',
  order: 'orderDetail',
  search: 'search',
  'sign-in': 'login',
  login: 'login',
}

const createPageCapture = (pages: readonly string[]) => `(${pages.join('|')})(?: page| screen)?`

export const PAGE = createPageCapture(Object.keys(PAGES))
export const HOME_OR_PAGE_CAPTURE = createPageCapture(['home', ...Object.keys(PAGES)])

/** Returns the id of a page for the name that merchants use. */
export const getPageId = (name: string) => getOwn(PAGES, name.toLowerCase()) ?? name
