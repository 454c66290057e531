import type { Ways } from './ways'

/** What no design can do, because the shop, Apple, Google or the merchant has it in hand. */
export const elsewhereWays: Ways = {}
