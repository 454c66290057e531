import type { Result } from '#shared/result'
import { requestServiceChange, waitForAllDesignChanges } from '../../assistant/design/store-queue'
import { waitForPendingChanges } from '../../base/requests'
import { windowCall } from '../../service/window-call'

/** Matches requests for which the service uses the saved design: starting a build, or sending a design to customers. */
const PATHS_USING_DESIGN = /^\/(?:builds\/trigger|apps\/[^/]+\/ota-updates\/push-design)$/
/** Matches the request that makes the service revert a design change. */
const REVERT_CHANGE_PATH = /^\/apps\/[^/]+\/ota-updates\/revert-change$/

/** Sends a page's request to the service. If it uses the design or the app's icon, first waits for earlier changes. */
export async function forwardPageRequest(method: string, path: string, body?: unknown): Promise<Result<unknown>> {
  const request = () => windowCall(method, path, body)
  if (REVERT_CHANGE_PATH.test(path)) return requestServiceChange(request)
  if (PATHS_USING_DESIGN.test(path)) await Promise.all([waitForAllDesignChanges(), waitForPendingChanges('appDetails')])
  return request()
}
