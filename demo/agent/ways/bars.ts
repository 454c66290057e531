import type { Ways } from './ways'

/** The top bar, the logo, the search, the bar at the bottom and its tabs. */
export const barWays: Ways = {}
