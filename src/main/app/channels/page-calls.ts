import type { Result } from '#shared/result'
import { waitForAllDesignChanges } from '../../assistant/design/store-queue'
import { windowCall } from '../../service/window-call'

/**
 * Matches requests for which the service uses the saved design: starting a build, sending a design to customers, or
 * reverting a change.
 */
const PATHS_USING_DESIGN = /^\/(?:builds\/trigger|apps\/[^/]+\/ota-updates\/(?:push-design|revert-change))$/

/** Sends a page's request to the service. If it uses the design, first waits for earlier changes. */
export async function forwardPageRequest(method: string, path: string, body?: unknown): Promise<Result<unknown>> {
  if (PATHS_USING_DESIGN.test(path)) await waitForAllDesignChanges()
  return windowCall(method, path, body)
}
