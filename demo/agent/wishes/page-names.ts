import { own } from '#shared/records'

/** The app's built-in pages, by the names that merchants use. */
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

const named = (pages: readonly string[]) => `(${pages.join('|')})(?: page| screen)?`

export const PAGE = named(Object.keys(PAGES))
export const HOME_OR_PAGE = named(['home', ...Object.keys(PAGES)])

/** The name of a page in the design. */
export const pageOf = (name: string) => own(PAGES, name.toLowerCase()) ?? name
