import type { Viewing } from '#shared/assistant'
import { isRecord } from '#shared/records'
import type { GuestHandle } from '../../../phone/guest-view'

/** The page that the store's app is on; null when it does not say. */
export async function readPreviewRoute(view: GuestHandle | null): Promise<Viewing | null> {
  const route = await view?.run(routeOfPage)
  return isRecord(route) ? route : null
}

/** Runs in the guest's page, whose build may tell nothing but its title. */
function routeOfPage(): object {
  const { __tslRoute: route } = window as { __tslRoute?: unknown }
  return { ...(typeof route === 'object' ? route : null), title: document.title }
}
