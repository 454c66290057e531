import { AROUND_THE_SHOP } from './around-the-shop'
import { CHECKOUT } from './checkout'
import { ORDERS } from './orders'
import { PAGES } from './pages'
import { SHOPPING } from './shopping'
import { SIGN_IN } from './sign-in'

/**
 * All texts of the store app, in English, by the key under which a design can override them. The app replaces
 * placeholders such as `{{name}}`. The table is large, so only import it where texts are looked up.
 */
export const APP_COPY = { ...SHOPPING, ...CHECKOUT, ...ORDERS, ...SIGN_IN, ...PAGES, ...AROUND_THE_SHOP }

export type AppCopyKey = keyof typeof APP_COPY
