import type { Ways } from './ways'

/** What shall stand in the app as the merchant says it: announcements, pop-ups, contact, opening hours, reviews. */
export const wordWays: Ways = {}
