/** A colour as the app colours take it: a hash and 3, 4, 6 or 8 hexadecimal digits. */
export const HEX = /^#(?:[0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})$/i

/** The screens whose own settings can be named; checkout is among them to be refused with its own sentence. */
export const SCREENS: readonly string[] = [
  'home',
  'category',
  'productDetails',
  'cart',
  'wishlist',
  'profile',
  'checkout',
  'login',
  'register',
  'contactUs',
  'aboutCompany',
  'saleBanner',
  'orders',
  'orderDetail',
]

/** What the app draws of the pop-up, the screen `saleBanner`. */
export const POP_UP_SETTINGS: readonly string[] = [
  'enabled',
  'title',
  'subtitle',
  'imageUrl',
  'ctaText',
  'linkType',
  'linkValue',
  'endsAt',
  'backgroundColor',
  'textColor',
  'buttonColor',
  'buttonTextColor',
]

/** The pages whose blocks may be changed. */
export const BLOCK_PAGES: readonly string[] = [
  'home',
  'categories',
  'category',
  'search',
  'productDetails',
  'cart',
  'wishlist',
  'profile',
  'orders',
  'orderDetail',
  'login',
  'register',
  'contactUs',
  'aboutCompany',
  'custom',
]

export const LOCKED_PAGES: readonly string[] = ['checkout']

export const CHECKOUT_LOCKED =
  'The checkout page is locked: its blocks, words and style cannot be changed (the store owner decided so). Tell the merchant plainly and offer the cart or product page instead.'

/** Most blocks in one place: a page, or the own page of one category. */
export const MAX_BLOCKS = 40

/** Types that the store app draws as another one; a new block is stored under the name that is drawn. */
export const BLOCK_ALIASES: Readonly<Record<string, string>> = {
  CustomCategoryGrid: 'CategoryGrid',
  CustomProductGrid: 'ProductGrid',
  BannerBlock: 'ImageBanner',
}
