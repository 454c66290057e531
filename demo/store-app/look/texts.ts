import type { StoreTheme } from '../../../src/shared/theme'
import { firstText, recordAt, recordOf, textOf } from './settings'

/** The app's own words. The keys are those under which a design may put others in their place. */
const TEXTS = {
  'common.seeAll': 'See all',
  'common.outOfStock': 'Sold out',
  'common.continueShopping': 'Continue shopping',
  'common.all': 'All',
  'cart.title': 'Cart',
  'cart.empty': 'Your cart is empty',
  'cart.addSomeItems': 'Find something you love and it will wait for you here.',
  'cart.total': 'Total',
  'cart.checkout': 'Checkout',
  'cart.added': 'Added to your cart',
  'cart.moveToWishlist': 'Save for later',
  'cart.youAreSaving': 'You save {{amount}}',
  'cart.fromYourWishlist': 'From your wishlist',
  'cart.dealsYouMightLike': 'Deals you might like',
  'cart.viewCart': 'View cart',
  'product.addToCart': 'Add to cart',
  'product.btnGoToCart': 'Go to cart',
  'product.notifyMe': 'Tell me when it is back',
  'product.willNotifyYou': 'We will write to you when it is back',
  'product.description': 'Description',
  'product.additionalDetails': 'Details',
  'product.reviews': 'Reviews',
  'product.noReviewsYet': 'No reviews yet',
  'product.relatedProducts': 'You may also like',
  'product.percentOffBadge': '-{{percent}}%',
  'product.sale': 'Sale',
  'product.new': 'New',
  'product.noProductsFound': 'Nothing here at the moment',
  'orders.title': 'My orders',
  'orders.noneYet': 'No orders yet',
  'orders.willAppearHere': 'Your orders will appear here, with everything about their way to you.',
  'orders.orderNumber': 'Order {{number}}',
  'orders.orderDetails': 'Order details',
  'orders.placedSuccessfully': 'Thank you! Your order is placed.',
  'orders.signInToView': 'Sign in to see your earlier orders',
  'orders.filterAll': 'All',
  'orders.shippingAddress': 'Delivery address',
  'orders.paymentMethod': 'Paid by',
  'orders.needHelp': 'Need help with this order?',
  'auth.login': 'Sign in',
  'auth.register': 'Create account',
  'auth.logout': 'Sign out',
  'auth.welcomeBack': 'Welcome back',
  'auth.loginPrompt': 'Sign in to see your orders and keep your wishlist on every phone.',
  'auth.signUpPrompt': 'One minute, and your orders and wishes are kept for you.',
  'auth.email': 'Email',
  'auth.emailPlaceholder': 'you@example.com',
  'auth.firstName': 'First name',
  'auth.sendOtp': 'Send me a code',
  'auth.enterOtpLabel': 'Six-digit code',
  'auth.sentTo': 'We sent a code to',
  'auth.verifyAndContinue': 'Continue',
  'auth.errorInvalidEmail': 'Please check the email address.',
  'auth.errorEnterFirstName': 'Please tell us your first name.',
  'auth.incorrectCode': 'The code has six digits.',
  'auth.dontHaveAccount': 'New here?',
  'auth.alreadyHaveAccount': 'Been here before?',
  'auth.skipBrowseAsGuest': 'Look around without an account',
  'blocks.viewAll': 'View all',
  'blocks.shopNow': 'Shop now',
  'blocks.countdown.days': 'Days',
  'blocks.countdown.hours': 'Hours',
  'blocks.countdown.mins': 'Min',
  'blocks.countdown.secs': 'Sec',
  'blocks.sponsored': 'Sponsored',
  'profile.contactUs': 'Contact us',
  'profile.myReviews': 'My reviews',
  'designer.title.myAccount': 'My account',
  'designer.title.myWishlist': 'My wishlist',
  'tabs.categories': 'Categories',
  'tabs.about': 'About us',
  'search.placeholder': 'Search products',
  'search.recent': 'Recent searches',
  'search.trending': 'Popular right now',
  'search.noProductsFor': 'Nothing found for “{{query}}”',
  'search.tryOther': 'Try another word, or look through the categories.',
  'search.productCount': '{{count}} product',
  'search.productCountPlural': '{{count}} products',
  'wishlist.empty': 'Your wishlist is empty',
  'wishlist.emptySubtitle': 'Tap the heart on anything you like and find it here again.',
  'wishlist.browseProducts': 'Browse products',
  'home.noContent': 'This store is being set up. Its first sections will appear here soon.',
} as const

type TextKey = keyof typeof TEXTS
export type Texts = (key: TextKey, values?: Record<string, string | number>) => string

/** The words of one design: its own, then the Designer's labels, then those of the app. */
export function textsOf(theme: StoreTheme): Texts {
  const copy = recordAt(theme, 'design', 'copy')
  const labels = recordAt(theme, 'meta', 'labels')
  const language = languageOf(theme)
  return (key, values = {}) => {
    const { [language]: own, default: usual } = recordOf(copy[key])
    const text = firstText(copy[key], own, usual, labels[key], TEXTS[key])
    return text.replace(/\{\{(\w+)\}\}/g, (whole, name) => String(values[name] ?? whole))
  }
}

export const languageOf = (theme: StoreTheme): string =>
  (textOf(recordOf(theme.meta).appLanguage) || 'en').split(/[-_]/)[0]?.toLowerCase() || 'en'
