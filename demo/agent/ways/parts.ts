import type { Ways } from './ways'

/** What is to happen to a part of the app, whichever it is. */
export const partWays: Ways = {}
