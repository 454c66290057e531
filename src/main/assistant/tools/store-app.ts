import { z } from 'zod'
import type { StoreSummary } from '#shared/account'
import { createUnconfirmedJobTracker } from '#shared/change-outcome'
import { filterRecords, isRecord, type JsonRecord, recordOrEmpty, unwrapData } from '#shared/records'
import { tessly } from '../../service/client'
import { requestChange, sendAndVerify } from '../../service/send-and-verify'
import { getAppApiPath } from '../../stores/app-details'
import { findAppByStoreId } from '../../stores/store-list'
import type { StoreAccess } from './store-access'

/** Required by tools that use up a build, reach customers or can't be undone. */
export const merchantConfirmedField = z
  .literal(true)
  .describe(
    'Only true after the merchant said yes to exactly this action in this chat. Ask first; never set it yourself.',
  )

/** Returns the store's app, with its id and its API path. Throws if the store has no app yet. */
export async function appOf(store: StoreSummary) {
  const record = findAppByStoreId(store.id, await tessly.get('/apps'))
  if (!record) {
    throw new Error('This store has no app yet. The merchant creates the app on the Tessaly dashboard first.')
  }
  const id = String(record.id)
  return { id, path: getAppApiPath(id), record }
}

const unconfirmedStarts = createUnconfirmedJobTracker(() => performance.now())

interface StartOptions {
  /**
   * Called if an earlier request seemed to fail, but did start a job. Returns whether that job has already ended, in
   * which case the request is sent again.
   */
  hasFinished?: (lateStart: JsonRecord) => boolean
}

/**
 * Starts a build, an update or similar at the service, and returns the response. If the response is unclear,
 * `findStarted` checks whether the start has succeeded, and returns null if not. After a Stop, nothing is started.
 */
export async function startServiceJob(
  { signal }: StoreAccess,
  path: string,
  body: JsonRecord | undefined,
  findStarted: () => Promise<JsonRecord | null>,
  { hasFinished = () => false }: StartOptions = {},
): Promise<unknown> {
  const startKey = JSON.stringify([path, body])
  // The assistant may repeat a start that seemed to have failed. Check whether it has succeeded after all.
  const lateStart = await unconfirmedStarts.findLateStart(startKey)
  if (lateStart && !hasFinished(recordOrEmpty(lateStart))) return lateStart
  signal?.throwIfAborted()
  const response = await sendAndVerify(
    () => requestChange('POST', path, body),
    () => {
      // Repeat this check before an identical start, since the job may start late.
      unconfirmedStarts.note(startKey, findStarted)
      return findStarted()
    },
  )
  unconfirmedStarts.forget(startKey)
  return unwrapData(response)
}

/**
 * Loads a list from the service. The response is either the list itself or an object with the list under `name`. Throws
 * if there is no list, instead of returning an empty one.
 */
export async function fetchListFromService(path: string, name: string): Promise<JsonRecord[]> {
  const response = unwrapData(await tessly.get(path))
  const list = isRecord(response) ? response[name] : response
  if (!Array.isArray(list)) throw new Error('The response contains no list.')
  return filterRecords(list)
}
