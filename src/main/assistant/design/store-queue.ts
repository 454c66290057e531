import { setTimeout as wait } from 'node:timers/promises'
import { createNamedQueues } from '../../base/queues'

const runInQueue = createNamedQueues()
const storeIds = new Set<string>()

/** A broken connection must not block the merchant's next changes for longer. */
const MAX_SERVICE_CHANGE_MS = 60_000

/** Resolves when the latest change that the service makes to a saved design has ended. */
let serviceChangeEnded: Promise<unknown> = Promise.resolve()

/**
 * Runs `task` after all earlier tasks for this store. Each save replaces the whole design, so concurrent changes would
 * overwrite each other.
 */
export const runInStoreQueue: typeof runInQueue = (storeId, task) => {
  storeIds.add(storeId)
  const earlierChangeEnded = serviceChangeEnded
  return runInQueue(storeId, () => earlierChangeEnded.then(task))
}

/** Resolves once all changes so far are saved or have failed, so that a backup, build or update includes them. */
export const waitForDesignChanges = (storeId: string): Promise<void> => runInStoreQueue(storeId, async () => {})

export async function waitForAllDesignChanges(): Promise<void> {
  await Promise.all([serviceChangeEnded, ...[...storeIds].map(waitForDesignChanges)])
}

/** Sends a request with which the service itself changes a design, after all earlier changes and before all later ones. */
export function requestServiceChange<Response>(request: () => Promise<Response>): Promise<Response> {
  const earlierChangesEnded = waitForAllDesignChanges()
  const response = earlierChangesEnded.then(request)
  const hasTimedOut = earlierChangesEnded.then(() => wait(MAX_SERVICE_CHANGE_MS, null, { ref: false }))
  serviceChangeEnded = Promise.race([response, hasTimedOut]).catch(() => {})
  return response
}
