import { recordOrEmpty } from '#shared/records'
import type { Result } from '#shared/result'
import { isPageRequestAllowed } from '#shared/service-calls'
import { waitForAllDesignChanges, waitForDesignChanges } from '../../assistant/design/store-queue'
import { windowCall } from '../../service/window-call'
import { findStoreIdOfApp } from '../../stores/store-list'

/**
 * Matches requests for which the service uses the saved design: starting a build, sending a design to customers, or
 * reverting a change.
 */
const PATHS_USING_DESIGN = /^\/(?:builds\/trigger|apps\/[^/]+\/ota-updates\/(?:push-design|revert-change))$/

/** Sends a page's request to the service. If it uses the design, first waits for earlier changes. */
export async function forwardPageRequest(method: string, path: string, body?: unknown): Promise<Result<unknown>> {
  // `windowCall` returns the error for a request that isn't allowed.
  if (!isPageRequestAllowed(method.toUpperCase(), path)) return windowCall(method, path, body)
  if (PATHS_USING_DESIGN.test(path)) {
    const storeId = await findStoreId(path, body).catch(() => null)
    // If the app's store is unknown, wait for the designs of all stores.
    await (storeId ? waitForDesignChanges(storeId) : waitForAllDesignChanges())
  }
  return windowCall(method, path, body)
}

const findStoreId = (path: string, body: unknown) =>
  findStoreIdOfApp(String(recordOrEmpty(body).appId ?? path.split('/')[2]))
