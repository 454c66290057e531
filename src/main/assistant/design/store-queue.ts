import { createQueues } from '../../base/queues'

const inTurn = createQueues()
const stores = new Set<string>()

/**
 * Runs the work once everything asked for this store before it has ended. Each save replaces the whole design, so two
 * that read it at the same time would lose the earlier one.
 */
export const inStoreQueue: typeof inTurn = (storeId, work) => {
  stores.add(storeId)
  return inTurn(storeId, work)
}

/** Settles once all changes asked for so far are saved or refused: what is kept, built or sent then holds them. */
export const designSettled = (storeId: string): Promise<void> => inStoreQueue(storeId, async () => {})

/** The same for the designs of all stores. */
export async function designsSettled(): Promise<void> {
  await Promise.all([...stores].map(designSettled))
}
