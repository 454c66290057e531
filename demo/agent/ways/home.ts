import type { Ways } from './ways'

/** The home page: which sections it has, what they show and where they stand. */
export const homeWays: Ways = {}
