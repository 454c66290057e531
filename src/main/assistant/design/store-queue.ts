import { createQueues } from '../../base/queues'

/**
 * Runs the work once everything asked for this store before it has ended. Each save replaces the whole design, so two
 * that read it at the same time would lose the earlier one.
 */
export const inStoreQueue = createQueues()
