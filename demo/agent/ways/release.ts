import type { Ways } from './ways'

/** Building, testing, publishing and updating the app. */
export const releaseWays: Ways = {}
