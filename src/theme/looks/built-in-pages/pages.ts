import { DesignError } from '#shared/design-error'
import { CHECKOUT_LOCKED } from '../../operations/theme-keys'

/** The parts of the store app's built-in pages: slots, where sections can be added, and elements that can be hidden. */

/** The slots of each page, in which sections can be added. */
export const PAGE_SLOTS: Readonly<Record<string, readonly string[]>> = {
  search: ['top', 'aboveResults', 'betweenProducts', 'bottom', 'empty'],
  productDetails: ['top', 'aboveTitle', 'belowPrice', 'belowDescription', 'afterReviews', 'bottom'],
  cart: ['top', 'aboveItems', 'belowItems', 'aboveTotals', 'bottom', 'empty'],
  wishlist: ['top', 'aboveItems', 'bottom', 'empty'],
  profile: ['top', 'aboveMenu', 'bottom'],
  orders: ['top', 'bottom', 'empty'],
  orderDetail: ['top', 'bottom'],
  login: ['top', 'bottom'],
  register: ['top', 'bottom'],
  aboutCompany: ['top', 'bottom'],
  custom: ['top', 'bottom'],
}

const ORDER_PARTS = [
  'orderStatus',
  'fulfillment',
  'orderDate',
  'lineItems',
  'orderTotal',
  'subtotal',
  'shipping',
  'tax',
  'discount',
  'paymentMethod',
  'shippingMethod',
  'billingAddress',
  'shippingAddress',
  'customerNote',
  'orderMeta',
]

/** The fixed parts of some pages, in order. Sections can also be added before and after each part. */
export const PAGE_SECTIONS: Readonly<Record<string, readonly string[]>> = {
  productDetails: [
    'images',
    'title',
    'saleBadge',
    'rating',
    'price',
    'variations',
    'groupedProducts',
    'variationDescription',
    'attributes',
    'categories',
    'shortDescription',
    'description',
    'pluginTabs',
    'productMeta',
    'tags',
    'reviews',
    'purchaseNote',
    'relatedProducts',
    'upsellProducts',
    'crossSellProducts',
  ],
  orderDetail: ORDER_PARTS,
}

/** Maps slots to the names that the store app uses, which are positions before or after a part of the page. */
export const SLOT_ALIASES: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  productDetails: {
    aboveTitle: 'before:title',
    belowPrice: 'after:price',
    belowDescription: 'after:description',
    afterReviews: 'after:reviews',
  },
}

/** Describes the position of each slot to the assistant. */
export const SLOT_NOTES: Readonly<Record<string, string>> = {
  top: 'at the top of the page',
  bottom: 'at the end of the page',
  empty: 'only when the page has nothing to list (empty cart, no orders, no results, empty wishlist)',
  aboveResults: 'above the search results',
  betweenProducts:
    'between rows of search results (inline: every N products, at most M times, or once after N products)',
  aboveTitle: 'above the product title (= before:title)',
  belowPrice: 'under the price (= after:price)',
  belowDescription: 'under the description (= after:description)',
  afterReviews: 'under the reviews (= after:reviews)',
  aboveItems: 'above the list of items',
  belowItems: 'under the list of items',
  aboveTotals: 'pinned just above the cart totals and checkout button',
  aboveMenu: 'above the profile menu',
}

/** Pages without slots, with instructions on how to add sections there. */
export const NO_SLOT_PAGES: Readonly<Record<string, string>> = {
  home: 'The home page takes blocks in any order: add_block (position or afterBlockId) puts one exactly where you want it.',
  categories: 'The categories tab takes blocks in any order: add_block with page categories.',
  category: 'A category page takes blocks in any order (add_block page category, or categoryId for one category only).',
  contactUs: 'The contact page has no named slots: add_block with page contactUs draws a block above the page.',
}

/** The elements that can be hidden on each page. */
export const PAGE_ELEMENTS: Readonly<Record<string, readonly string[]>> = {
  productDetails: [
    'images',
    'title',
    'saleBadge',
    'rating',
    'price',
    'variationDescription',
    'attributes',
    'categories',
    'shortDescription',
    'description',
    'pluginTabs',
    'productMeta',
    'tags',
    'reviews',
    'writeReview',
    'purchaseNote',
    'relatedProducts',
    'upsellProducts',
    'crossSellProducts',
    'quantitySelector',
  ],
  cart: ['moveToWishlist', 'offerProducts', 'recommended', 'quickBuyWishlist', 'offerProgress', 'cartOffers'],
  wishlist: ['backInStock', 'itemCount', 'clearAll', 'emptyBrowseButton'],
  profile: [
    'quickActions',
    'quickOrders',
    'quickWishlist',
    'quickContact',
    'quickReviews',
    'aboutCompany',
    'appVersion',
  ],
  orders: ['search', 'statusFilters'],
  orderDetail: [...ORDER_PARTS, 'needHelp'],
  search: ['tabs', 'trending', 'searchSummary'],
  login: ['brandMark', 'signUpLink', 'guestBrowse'],
  register: ['brandMark', 'loginLink'],
}

/** Alternative names of page elements, as used by merchants and the assistant. */
export const ELEMENT_ALIASES: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  productDetails: {
    reviewsTab: 'reviews',
    recommendedProducts: 'relatedProducts',
    related: 'relatedProducts',
    upsells: 'upsellProducts',
    crossSells: 'crossSellProducts',
    gallery: 'images',
  },
  cart: {
    recommendedProducts: 'recommended',
    youMayAlsoLike: 'recommended',
    upsell: 'offerProducts',
    offers: 'cartOffers',
  },
  orderDetail: { orderTracking: 'fulfillment', tracking: 'fulfillment', contact: 'needHelp' },
  wishlist: { backInStockAlerts: 'backInStock' },
  profile: { version: 'appVersion' },
}

/** Elements that can't be hidden although merchants ask for it, with the reasons. */
export const NOT_HIDEABLE: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  productDetails: {
    addToCart: 'the Add to cart button is how shoppers buy',
    buyNow: 'Buy now is part of buying',
    variations: 'the variation picker (size, colour) is needed to buy a variable product',
    groupedProducts: 'the grouped products list is how a grouped product is bought',
  },
  cart: {
    items: 'the cart items are the cart',
    totals: 'the cart totals must stay visible before paying',
    cartTotals: 'the cart totals must stay visible before paying',
    checkoutButton: 'the checkout button is the only way to pay',
    checkout: 'the checkout button is the only way to pay',
  },
  profile: {
    deleteAccount: 'stores must offer account deletion (App Store rule 5.1.1(v))',
    logout: 'shoppers must be able to sign out',
  },
  login: {
    appleSignIn: 'Sign in with Apple must stay when other sign-ins are offered (App Store rule 4.8)',
    signInWithApple: 'Sign in with Apple must stay (App Store rule 4.8)',
    form: 'the sign-in form is the page',
  },
  register: { form: 'the sign-up form is the page' },
}

/** Pages that consist of sections, which can be hidden one by one. There are no other elements to hide. */
export const BLOCK_BASED_PAGES: readonly string[] = [
  'home',
  'categories',
  'category',
  'contactUs',
  'aboutCompany',
  'custom',
]

const LOCKED_PAGES: readonly string[] = ['checkout', 'payment', 'orderConfirmation']

/** Throws for checkout, payment and order confirmation, which can't be changed. */
export function assertNotLocked(page: string): void {
  if (LOCKED_PAGES.includes(page)) throw new DesignError(CHECKOUT_LOCKED)
}
