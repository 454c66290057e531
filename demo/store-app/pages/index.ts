import type { ComponentType } from 'react'
import type { App } from '../app-context'
import type { PageName, Place } from '../places'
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

export const PAGE_VIEWS: Readonly<Record<PageName, ComponentType>> = {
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

/** The words in a page's top bar. */
export function titleOf({ page, id = '' }: Place, { catalogue, facts, texts }: App): string {
  const titles: Record<PageName, () => string | undefined> = {
    home: () => facts.storeName,
    categories: () => texts('tabs.categories'),
    category: () => catalogue?.category(id)?.name,
    search: () => texts('tabs.search'),
    productDetails: () => catalogue?.product(id)?.name,
    cart: () => texts('cart.title'),
    checkout: () => texts('checkout.title'),
    wishlist: () => texts('designer.title.myWishlist'),
    profile: () => texts('designer.title.myAccount'),
    orders: () => texts('orders.title'),
    orderDetail: () => texts('orders.orderDetails'),
    login: () => texts('auth.login'),
    register: () => texts('auth.register'),
    contactUs: () => texts('profile.contactUs'),
    aboutCompany: () => texts('tabs.about'),
    custom: () => facts.storeName,
  }
  return titles[page]?.() ?? facts.storeName
}
