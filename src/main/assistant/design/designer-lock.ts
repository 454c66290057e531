import { DesignError } from '#shared/design-error'
import { isRecord, recordOrEmpty } from '#shared/records'
import { requestJson } from '../../service/client'
import { getStoreApiPath } from '../../stores/access'

const LOCK_TIMEOUT_MS = 10_000

/** Throws if somebody else has the store's Designer open, since two people would overwrite each other's changes. */
export async function assertDesignerUnlocked(storeId: string): Promise<void> {
  // If the lock can't be read, the change goes ahead.
  const path = `${getStoreApiPath(storeId)}/designer/lock`
  const lock = recordOrEmpty(await requestJson('GET', path, undefined, { withinMs: LOCK_TIMEOUT_MS }).catch(() => null))
  if (lock.locked !== true || lock.isCurrentUser === true) return
  const name = (isRecord(lock.lockedBy) && lock.lockedBy.name) || 'someone else'
  throw new DesignError(`The Designer is open for this store by ${name}. Close it there and try again.`)
}
