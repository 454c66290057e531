/** The format of the app's colours: a hash and 3, 4, 6 or 8 hex digits. */
export const HEX = /^#(?:[0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})$/i

/** Screens with settings of their own. Checkout is listed too, so that it gets its own error message. */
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

/** The settings of the pop-up (the screen `saleBanner`) that the app uses. */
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

/** The most blocks on a page, or on the page of a single category. */
export const MAX_BLOCKS = 40

/** Block types that the store app draws as another type. A new block is stored with the type that is drawn. */
export const BLOCK_ALIASES: Readonly<Record<string, string>> = {
  CustomCategoryGrid: 'CategoryGrid',
  CustomProductGrid: 'ProductGrid',
  BannerBlock: 'ImageBanner',
}
