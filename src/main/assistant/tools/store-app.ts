import { z } from 'zod'
import type { StoreSummary } from '#shared/account'
import { isRecord, type JsonRecord, recordOr, recordsIn, unwrapData } from '#shared/records'
import { createVainStarts } from '#shared/was-it-done'
import { isUnsettled } from '../../service/api-error'
import { tessly } from '../../service/client'
import { askForChange, makeSure } from '../../service/make-sure'
import { appPath } from '../../stores/app-details'
import { appOfStore } from '../../stores/store-list'
import type { StoreAccess } from './store-access'

/** What costs a build, reaches customers or can't be taken back has this field: without it no call gets through. */
export const merchantConfirmed = z
  .literal(true)
  .describe(
    'Only true after the merchant said yes to exactly this action in this chat. Ask first; never set it yourself.',
  )

export async function appOf(store: StoreSummary) {
  const record = appOfStore(store.id, await tessly.get('/apps'))
  if (!record) {
    throw new Error('This store has no app yet. The merchant creates the app on the Tessaly dashboard first.')
  }
  const id = String(record.id)
  return { id, path: appPath(id), record }
}

const vainStarts = createVainStarts(() => performance.now())

interface BeginOptions {
  /** What came after it was given up, and is over by now, does not stand for the next wish of the same words. */
  isOver?: (late: JsonRecord) => boolean
}

/**
 * Has the service begin something, and gives its answer. Where that doesn't say whether it began, `look` finds it at the
 * service, and gives null where there is nothing new. After a Stop nothing begins any more.
 */
export async function beginAtService(
  { signal, emit, activeStoreId }: StoreAccess,
  path: string,
  body: JsonRecord | undefined,
  look: () => Promise<JsonRecord | null>,
  { isOver = () => false }: BeginOptions = {},
): Promise<unknown> {
  const wish = JSON.stringify([path, body])
  // The assistant tries again what was not found, and that may have come since.
  const late = await vainStarts.lateOne(wish)
  if (late && !isOver(recordOr(late))) return late
  signal?.throwIfAborted()
  // A Stop may come while it is asked for; the reply that would tell of it is over then.
  const tellIfLate = () => {
    if (signal?.aborted) emit({ type: 'late_change', storeId: activeStoreId ?? '', outcome: 'begun' })
  }
  try {
    const answer = await makeSure(
      () => askForChange('POST', path, body),
      () => {
        vainStarts.note(wish, look)
        return look()
      },
    )
    vainStarts.forget(wish)
    tellIfLate()
    return unwrapData(answer)
  } catch (error) {
    if (isUnsettled(error)) tellIfLate()
    throw error
  }
}

/** Fails when the answer holds no list: whoever looks for something there must not take that for "nothing". */
export async function readList(path: string, name: string): Promise<JsonRecord[]> {
  const list = listOf(unwrapData(await tessly.get(path)), name)
  if (!Array.isArray(list)) throw new Error('The answer holds no list.')
  return recordsIn(list)
}

/** The service answers a list as it is, or under its name. */
export const listOf = (answer: unknown, name: string): unknown => (isRecord(answer) ? answer[name] : answer)
