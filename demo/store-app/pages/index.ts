import type { ComponentType } from 'react'
import type { App } from '../app-context'
import { type AppRoute, isSameRoute, type PageName } from '../app-routes'
import { type AppTextKey, getCustomText } from '../look/texts'
import { AboutPage, ContactPage, CustomPage } from './about-pages'
import { ProfilePage } from './account/profile-page'
import { SignInPage } from './account/sign-in-page'
import { WishlistPage } from './account/wishlist-page'
import { CategoriesPage } from './browse/categories-page'
import { CategoryPage } from './browse/category-page'
import { SearchPage } from './browse/search-page'
import { CartPage } from './cart/cart-page'
import { CheckoutPage } from './cart/checkout-page'
import { HomePage } from './home-page'
import { OrderPage } from './orders/order-page'
import { OrdersPage } from './orders/orders-page'
import { ProductPage } from './product/product-page'

export const PAGE_COMPONENTS: Readonly<Record<PageName, ComponentType>> = {
  home: HomePage,
  categories: CategoriesPage,
  category: CategoryPage,
  search: SearchPage,
  productDetails: ProductPage,
  cart: CartPage,
  checkout: CheckoutPage,
  wishlist: WishlistPage,
  profile: ProfilePage,
  orders: OrdersPage,
  orderDetail: OrderPage,
  login: SignInPage,
  register: SignInPage,
  contactUs: ContactPage,
  aboutCompany: AboutPage,
  custom: CustomPage,
}

const TITLE_KEYS: Partial<Record<PageName, AppTextKey>> = {
  categories: 'tabs.categories',
  search: 'tabs.search',
  cart: 'cart.title',
  checkout: 'checkout.title',
  wishlist: 'designer.title.myWishlist',
  profile: 'designer.title.myAccount',
  orders: 'orders.title',
  orderDetail: 'orders.orderDetails',
  login: 'auth.login',
  register: 'auth.register',
  contactUs: 'profile.contactUs',
  aboutCompany: 'tabs.about',
}

/** Returns the title for a page's top bar: the design's own, else the label of the page's tab, else the default. */
export function titleOf(route: AppRoute, { catalogue, facts, tabs, texts, theme }: App): string {
  const { page, id = '' } = route
  if (page === 'category') return catalogue?.category(id)?.name ?? facts.storeName
  if (page === 'productDetails') return catalogue?.product(id)?.name ?? facts.storeName
  const key = TITLE_KEYS[page]
  if (!key) return facts.storeName
  return getCustomText(theme, key) || tabs.find((tab) => isSameRoute(tab.route, route))?.label || texts(key)
}
