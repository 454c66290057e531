import { PREVIEW_AND_STATUS_COPY } from './around-the-shop'
import { CHECKOUT_COPY } from './checkout'
import { ORDER_COPY } from './orders'
import { MISC_COPY } from './pages'
import { SHOPPING_COPY } from './shopping'
import { SIGN_IN_COPY } from './sign-in'

/**
 * All texts of the store app, in English, by the key under which a design can override them. The app replaces
 * placeholders such as `{{name}}`. The table is large, so only import it where texts are looked up.
 */
export const APP_COPY = {
  ...SHOPPING_COPY,
  ...CHECKOUT_COPY,
  ...ORDER_COPY,
  ...SIGN_IN_COPY,
  ...MISC_COPY,
  ...PREVIEW_AND_STATUS_COPY,
}

export type AppCopyKey = keyof typeof APP_COPY
