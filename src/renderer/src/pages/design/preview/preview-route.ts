import type { ViewingContext } from '#shared/assistant'
import { isRecord } from '#shared/records'
import type { GuestViewHandle } from '../../../phone/guest-view'
import { getPageRoute } from './preview-route.in-page'

/** Returns the route of the page that the store's app is showing; null if it can't be read. */
export async function readPreviewRoute(view: GuestViewHandle | null): Promise<ViewingContext | null> {
  const route = await view?.run(getPageRoute)
  return isRecord(route) ? route : null
}
