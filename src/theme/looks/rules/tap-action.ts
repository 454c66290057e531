import { isHttpsUrl, isOneOf } from '#shared/designer/values'
import { isRecord } from '#shared/records'
import { isId } from './field-values'

/** Names of the screens that a tap on a banner can open. */
export const DROP_SCREENS = ['Cart', 'Wishlist', 'Search', 'Categories', 'MyOrders', 'Profile', 'AboutCompany']

/** Whether a tap action has a valid target. `urlTypes` are the action types that open a URL. */
export function isValidTapAction(action: unknown, urlTypes: readonly string[] = ['url']): boolean {
  if (!isRecord(action)) return false
  const { type, id, screen, url } = action
  if (type === 'category' || type === 'product') return isId(id)
  if (type === 'screen') return isOneOf(screen, DROP_SCREENS)
  return isOneOf(type, urlTypes) && isHttpsUrl(url)
}
