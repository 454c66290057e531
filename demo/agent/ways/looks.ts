import type { Ways } from './ways'

/** Fonts, sizes, corners and movement; the look of the whole app, for an occasion too. */
export const lookWays: Ways = {}
