import type { ComponentType } from 'react'
import type { App } from '../app-context'
import type { PageName, Place } from '../places'
import { AboutPage, ContactPage, CustomPage } from './about-pages'
import { CartPage } from './cart-page'
import { CategoriesPage } from './categories-page'
import { CategoryPage } from './category-page'
import { CheckoutPage } from './checkout-page'
import { HomePage } from './home-page'
import { OrderPage } from './order-page'
import { OrdersPage } from './orders-page'
import { ProductPage } from './product-page'
import { ProfilePage } from './profile-page'
import { SearchPage } from './search-page'
import { SignInPage } from './sign-in-page'
import { WishlistPage } from './wishlist-page'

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
