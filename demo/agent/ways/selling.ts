import type { Ways } from './ways'

/** Push messages, discounts and all that brings customers back. */
export const sellingWays: Ways = {}
