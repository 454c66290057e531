import type { Retention, Snapshot } from '#shared/backups'
import { type Result, success } from '#shared/result'
import { catchAsFailure, createCachedQuery, unwrapResult } from '#window/data'

export interface Backups {
  /** Newest first. */
  snapshots: Snapshot[]
  /** The settings for automatic deletion; null while the service has no backups for this store. */
  retention: Retention | null
}

export const backupsQuery = createCachedQuery<Backups>(async (storeId) =>
  unwrapResult(await window.tessly.snapshots.list(storeId)),
)

/** Changes the shown backups without reloading them. Does nothing if the page was closed meanwhile. */
export function changeBackups(storeId: string, change: (backups: Backups) => Partial<Backups>): void {
  const backups = backupsQuery.getCached(storeId)
  if (backups) backupsQuery.put(storeId, { ...backups, ...change(backups) })
}

/**
 * Waits for the response to a change. If the outcome is unknown, `find` can look for the change in the reloaded
 * backups, and returns the value that the response would have had.
 */
export async function verifyBackupChange<Value>(
  request: Promise<Result<Value>>,
  storeId: string,
  find?: (backups: Backups) => Value | undefined,
): Promise<Result<Value>> {
  const response = await catchAsFailure(request)
  if (response.ok || !response.unknownOutcome || !find) return response
  const reloaded = await window.tessly.snapshots.list(storeId)
  const foundValue = reloaded.ok ? find(reloaded.value) : undefined
  return foundValue === undefined ? response : success(foundValue)
}
