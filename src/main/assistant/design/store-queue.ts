import { createNamedQueues } from '../../base/queues'

const runInQueue = createNamedQueues()
const storeIds = new Set<string>()

/**
 * Runs `task` after all earlier tasks for this store. Each save replaces the whole design, so concurrent changes would
 * overwrite each other.
 */
export const runInStoreQueue: typeof runInQueue = (storeId, task) => {
  storeIds.add(storeId)
  return runInQueue(storeId, task)
}

/** Resolves once all changes so far are saved or have failed, so that a backup, build or update includes them. */
export const waitForDesignChanges = (storeId: string): Promise<void> => runInStoreQueue(storeId, async () => {})

export async function waitForAllDesignChanges(): Promise<void> {
  await Promise.all([...storeIds].map(waitForDesignChanges))
}
