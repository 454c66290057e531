import type { Viewing } from '#shared/assistant'
import { isRecord } from '#shared/records'
import type { GuestHandle } from '../../../phone/guest-view'
import { routeOfPage } from './preview-route.in-page'

/** The page that the store's app is on; null when it does not say. */
export async function readPreviewRoute(view: GuestHandle | null): Promise<Viewing | null> {
  const route = await view?.run(routeOfPage)
  return isRecord(route) ? route : null
}
