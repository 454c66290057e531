import { createQueues } from '../../base/queues'

/**
 * Runs the work once everything asked for this store before it has ended. Each save replaces the whole design, so two
 * that read it at the same time would lose the earlier one.
 */
export const inStoreQueue = createQueues()

/** Settles once all changes asked for so far are saved or refused: what is kept, built or sent then holds them. */
export const designSettled = (storeId: string): Promise<void> => inStoreQueue(storeId, async () => {})
