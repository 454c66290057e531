import { type JsonRecord, recordOrEmpty } from '#shared/records'
import { type Result, success } from '#shared/result'
import { isPageRequestAllowed } from '#shared/service-calls'
import { revertUnsentChange } from '../../assistant/design/going-back'
import { waitForAllDesignChanges, waitForDesignChanges } from '../../assistant/design/store-queue'
import { toResult } from '../../service/to-result'
import { windowCall } from '../../service/window-call'
import { findStoreIdOfApp } from '../../stores/store-list'
import { recordDesignRevert } from './design'

/** Matches requests for which the service uses the saved design: starting a build, or sending a design to customers. */
const PATHS_USING_DESIGN = /^\/(?:builds\/trigger|apps\/[^/]+\/ota-updates\/push-design)$/
/** Matches the request that makes the service revert a design change. */
const REVERT_CHANGE_PATH = /^\/apps\/[^/]+\/ota-updates\/revert-change$/

const CHANGE_REVERTED_NOTE =
  'The merchant took a change back on the Push OTA tab; the design may differ from your latest changes. ' +
  'Check it with get_app_design before changing it.'

/**
 * Sends a page's request to the service. If it uses the design or reverts a change, first waits for earlier changes.
 */
export async function forwardPageRequest(method: string, path: string, body?: unknown): Promise<Result<unknown>> {
  // `windowCall` returns the error for a request that isn't allowed.
  if (!isPageRequestAllowed(method.toUpperCase(), path)) return windowCall(method, path, body)
  if (REVERT_CHANGE_PATH.test(path)) {
    const storeIdResult = await toResult(() => findStoreId(path, body))
    // Return the error, because the design can't be backed up before the change if its store is unknown.
    if (!storeIdResult.ok) return storeIdResult
    if (storeIdResult.value) return revertChange(storeIdResult.value, path, recordOrEmpty(body))
  }
  if (PATHS_USING_DESIGN.test(path)) {
    const storeId = await findStoreId(path, body).catch(() => null)
    // If the app's store is unknown, wait for the designs of all stores.
    await (storeId ? waitForDesignChanges(storeId) : waitForAllDesignChanges())
  }
  return windowCall(method, path, body)
}

const findStoreId = (path: string, body: unknown) =>
  findStoreIdOfApp(String(recordOrEmpty(body).appId ?? path.split('/')[2]))

async function revertChange(storeId: string, path: string, change: JsonRecord): Promise<Result<null>> {
  const reverted = await revertUnsentChange(storeId, path, change)
  recordDesignRevert(storeId, reverted, CHANGE_REVERTED_NOTE)
  return reverted.ok ? success(null) : reverted
}
