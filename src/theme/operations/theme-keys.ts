/** Matches hex colours with 3, 4, 6 or 8 digits, such as "#fff" and "#4f46e5". */
export const HEX = /^#(?:[0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})$/i

/** Screens with their own settings. Includes checkout, which is locked, so that changing it gives a clear error. */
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

/** The supported settings of the promotional pop-up, which is saved as the screen `saleBanner`. */
export const POP_UP_SETTING_KEYS: readonly string[] = [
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

/** Pages on which blocks can be added and changed. */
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

/** Maximum number of blocks on a page, or on the page of a single category. */
export const MAX_BLOCKS = 40

/** Maps a block type to the type that the store app renders in its place. New blocks are stored with that type. */
export const BLOCK_ALIASES: Readonly<Record<string, string>> = {
  CustomCategoryGrid: 'CategoryGrid',
  CustomProductGrid: 'ProductGrid',
  BannerBlock: 'ImageBanner',
}
