import { own } from '#shared/records'

/** What merchants call the pages that the app brings along. */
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

/** The name that the design has for a page. */
export const pageOf = (name: string) => own(PAGES, name.toLowerCase()) ?? name
