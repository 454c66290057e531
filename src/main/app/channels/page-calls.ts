import type { Result } from '#shared/result'
import { waitForAllDesignChanges } from '../../assistant/design/store-queue'
import { waitForPendingChanges } from '../../base/requests'
import { windowCall } from '../../service/window-call'

/**
 * Matches requests for which the service uses the saved design: starting a build, sending a design to customers, or
 * reverting a change.
 */
const PATHS_USING_DESIGN = /^\/(?:builds\/trigger|apps\/[^/]+\/ota-updates\/(?:push-design|revert-change))$/

/** The latest request with which the service itself changes the design. */
let lastRevert: Promise<unknown> = Promise.resolve()

/** Sends a page's request to the service. If it uses the design or the app's icon, first waits for earlier changes. */
export function forwardPageRequest(method: string, path: string, body?: unknown): Promise<Result<unknown>> {
  const response = sendAfterChanges(method, path, body)
  if (path.endsWith('/revert-change')) lastRevert = response
  return response
}

async function sendAfterChanges(method: string, path: string, body: unknown): Promise<Result<unknown>> {
  if (PATHS_USING_DESIGN.test(path)) {
    await Promise.all([waitForAllDesignChanges(), lastRevert, waitForPendingChanges('appDetails')])
  }
  return windowCall(method, path, body)
}
