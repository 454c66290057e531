import { DesignError } from '#shared/design-error'
import { isRecord, recordOr } from '#shared/records'
import { callForJson } from '../../service/client'
import { storePath } from '../../stores/access'

const PATIENCE_MS = 10_000

/** Two people who design at the same time would undo each other's work. */
export async function refuseWhileLocked(storeId: string): Promise<void> {
  // A service that can't say holds nobody up.
  const path = `${storePath(storeId)}/designer/lock`
  const lock = recordOr(await callForJson('GET', path, undefined, { withinMs: PATIENCE_MS }).catch(() => null))
  if (lock.locked !== true || lock.isCurrentUser === true) return
  const name = (isRecord(lock.lockedBy) && lock.lockedBy.name) || 'someone else'
  throw new DesignError(`The Designer is open for this store by ${name}. Close it there and try again.`)
}
