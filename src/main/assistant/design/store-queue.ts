import { createQueues } from '../../base/queues'

const inTurn = createQueues()
const stores = new Set<string>()

/**
 * Runs the work after all earlier work for this store. Each save replaces the whole design, so of two at the same time
 * the first would be lost.
 */
export const inStoreQueue: typeof inTurn = (storeId, work) => {
  stores.add(storeId)
  return inTurn(storeId, work)
}

/** Resolves once all changes so far are saved or have failed, so that a backup, build or update includes them. */
export const waitForDesignChanges = (storeId: string): Promise<void> => inStoreQueue(storeId, async () => {})

/** `waitForDesignChanges` for all stores. */
export async function waitForAllDesignChanges(): Promise<void> {
  await Promise.all([...stores].map(waitForDesignChanges))
}
