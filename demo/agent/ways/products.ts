import type { Ways } from './ways'

/** Product cards and their pictures, the product page, the cart and the orders. */
export const productWays: Ways = {}
