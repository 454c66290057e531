import { message, t, tr, type UiText } from '#i18n/translate'
import { createUnconfirmedJobTracker, type UnknownOutcomeReason, waitForChangeOutcome } from '#shared/change-outcome'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { type JsonRecord, unwrapData } from '#shared/records'
import { type Failure, failure, type Result, success } from '#shared/result'
import { trackChangeOutcome } from './pending-outcomes'

/**
 * Delay before each check whether a change was made, while there is no response yet. The change may be visible before
 * the response arrives.
 */
const CHECK_AFTER_MS = 15_000
/** Timeout for a check. The service then counts as unreachable. */
const CHECK_TIMEOUT_MS = 20_000

/**
 * Looks for a change in the current state of the service, not in a cached query. Resolves to the changed item, or to
 * null if there is none yet. Rejects if the check fails.
 */
type Find = () => Promise<unknown>
type OutcomeTracker = ReturnType<typeof trackChangeOutcome>

/**
 * Returns the result of a change. If the response is slow or doesn't show whether the change was made, polls `find`
 * until this is certain, since only then may the page report a failure. `find` is null if the service has no data that
 * would show the change: an unclear response then counts as a failure.
 */
export async function verifyChange(request: Promise<Result<unknown>>, find: Find | null): Promise<Result<unknown>> {
  const tracker = trackChangeOutcome()
  try {
    const result = await Promise.race([request, findBeforeResponse(request, find, tracker)])
    if (result.ok) return success(unwrapData(result.value))
    // The caller gets a failure without `unknownOutcome`: after `findAfterResponse`, the change counts as not made.
    const { unknownOutcome, ...definiteFailure } = result
    if (unknownOutcome) return await findAfterResponse(definiteFailure, unknownOutcome, find, tracker)
    return result.error === ERROR_MESSAGES.signedOut ? createSignedOutFailure() : definiteFailure
  } finally {
    tracker.close()
  }
}

/** Polls `find` after a response that left open whether the change was made. */
async function findAfterResponse(
  error: Failure,
  unknownOutcome: UnknownOutcomeReason,
  find: Find | null,
  tracker: OutcomeTracker,
): Promise<Result<unknown>> {
  if (!find) return error
  let checkCount = 0
  const onUnclearCheck = (hasFailed: boolean) => {
    checkCount += 1
    if (hasFailed) tracker.note('unreachable')
    // Most late changes are visible at the second check, so the service only counts as slow after that.
    else if (checkCount > 1) tracker.note('slow')
  }
  const change = await waitForChangeOutcome(() => findWithTimeout(find), unknownOutcome, { wait, onUnclearCheck })
  if (change) return success(change)
  // The service has finished the request, so its error applies.
  if (unknownOutcome === 'ended') return error
  // An error from a gateway or a broken connection doesn't tell whether the change was made, so don't show its text.
  return failure(t('That didn’t go through, so nothing was changed or sent. Try again in a moment.'))
}

/** Error code of a change that was never processed because the service was unreachable. */
export const NOT_PROCESSED_CODE = 'NOT_PROCESSED'
/** The service's error code for an expired session. The change was not processed either. */
export const SIGNED_OUT_CODE = 'UNAUTHORIZED'

const createSignedOutFailure = () => failure(tr(describeChangeError(ERROR_MESSAGES.signedOut)), SIGNED_OUT_CODE)

/**
 * Returns the message for a failed change. If the session had expired, the message doesn't ask the merchant to sign in,
 * since they only see it after signing in again.
 */
export const describeChangeError = (error: string): UiText =>
  error === ERROR_MESSAGES.signedOut ? message('You were signed out, so nothing was changed or sent.') : error

const unconfirmedStarts = createUnconfirmedJobTracker(() => performance.now())
const runningRequests = new Map<string, Promise<Result<unknown>>>()

/**
 * Starts something that must not happen twice, such as a build or an update. Joins an identical request that is still
 * running. If the outcome of an earlier identical request is unknown, `find` first checks whether that request
 * succeeded. If so, or if the check fails, nothing is sent.
 */
export const startJobOnce = (path: string, body: JsonRecord, find: Find): Promise<Result<unknown>> =>
  sendOnce(path, body, async () => ({ find, findLate: find }))

interface ListOptions<Item> {
  list: () => Promise<Item[]>
  /** The items that the page already shows. Without them, the list is loaded before the request. */
  shown?: readonly Item[] | null
  /**
   * Returns when an item was added. Without `shown`, new items are then recognised by their time, and the request is sent
   * without loading the list first.
   */
  getTime?: (item: Item) => string | null
  /** Finds the started item among the new items of the list. */
  pick: (added: Item[]) => unknown
  /**
   * Whether an item has finished. If an earlier request was never confirmed but did add an item, an identical request
   * returns that item instead of adding another, unless the item has finished.
   */
  hasFinished?: (item: Item) => boolean
}

/** Allows for a clock that differs from the service's. */
const CLOCK_TOLERANCE_MS = 5 * 60_000

/**
 * Adds an item to a list, such as a build, without adding it twice (see `startJobOnce`). Needs the list or `getTime` to
 * tell later which items are new; sends nothing if the list is needed but can't be loaded.
 */
export function addListItemOnce<Item extends { id: string }>(
  path: string,
  body: JsonRecord,
  { list, shown, getTime, pick, hasFinished = () => false }: ListOptions<Item>,
): Promise<Result<unknown>> {
  return sendOnce(path, body, async () => {
    const existingItems = shown ?? (getTime ? null : await list())
    const existingIds = existingItems && new Set(existingItems.map(({ id }) => id))
    const earliestMs = Date.now() - CLOCK_TOLERANCE_MS
    const isNew = (item: Item) =>
      existingIds ? !existingIds.has(item.id) : Date.parse(getTime?.(item) ?? '') >= earliestMs
    const loadNewItems = async () => (await list()).filter(isNew)
    return {
      find: async () => pick(await loadNewItems()),
      findLate: async () => pick((await loadNewItems()).filter((item) => !hasFinished(item))),
    }
  })
}

/**
 * `find` checks whether a request whose response was lost has succeeded. `findLate` does the same before an identical
 * request is sent again.
 */
type FindFunctions = Record<'find' | 'findLate', Find>

/** Sends the request, or joins an identical request that is still running. */
function sendOnce(path: string, body: JsonRecord, prepare: () => Promise<FindFunctions>): Promise<Result<unknown>> {
  const requestKey = JSON.stringify([path, body])
  const runningRequest = runningRequests.get(requestKey)
  if (runningRequest) return runningRequest
  const newRequest = sendUnlessStarted(path, body, requestKey, prepare).finally(() =>
    runningRequests.delete(requestKey),
  )
  runningRequests.set(requestKey, newRequest)
  return newRequest
}

/** Sends the request, unless an identical one whose outcome was unknown has succeeded after all. */
async function sendUnlessStarted(
  path: string,
  body: JsonRecord,
  requestKey: string,
  prepare: () => Promise<FindFunctions>,
): Promise<Result<unknown>> {
  try {
    const earlierStart = await unconfirmedStarts.findLateStart(requestKey)
    if (earlierStart) return success(earlierStart)
  } catch (reason) {
    // The earlier start may have succeeded, so don't send another request.
    return failure((reason as Error).message, NOT_PROCESSED_CODE)
  }
  let findFunctions: FindFunctions
  try {
    findFunctions = await prepare()
  } catch (reason) {
    const { message } = reason as Error
    if (message === ERROR_MESSAGES.signedOut) return createSignedOutFailure()
    return failure(`${tr(message)} ${t('Nothing was changed or sent.')}`, NOT_PROCESSED_CODE)
  }
  const request = window.tessly.api.post(path, body)
  const result = await verifyChange(request, findFunctions.find)
  if (result.ok) return result
  // `verifyChange` has found nothing, but after an unclear response, the job may still start later.
  const response = await request
  if (!response.ok && response.unknownOutcome) unconfirmedStarts.note(requestKey, findFunctions.findLate)
  return result
}

/** Checks at intervals whether the change was made, until there is a response. */
async function findBeforeResponse(
  request: Promise<Result<unknown>>,
  find: Find | null,
  tracker: OutcomeTracker,
): Promise<Result<unknown>> {
  let hasResponse = false
  const onSettled = () => {
    hasResponse = true
  }
  request.then(onSettled, onSettled)
  for (;;) {
    await wait(CHECK_AFTER_MS)
    if (hasResponse) return request
    tracker.note('slow')
    const change = await findWithTimeout(find).catch(() => 'unreachable' as const)
    if (hasResponse) return request
    if (change === 'unreachable') tracker.note('unreachable')
    else if (change) return success(change)
  }
}

async function findWithTimeout(find: Find | null): Promise<object | null> {
  const timeout = wait(CHECK_TIMEOUT_MS).then(() => Promise.reject(new Error('The check timed out.')))
  return (await Promise.race([find?.(), timeout])) ?? null
}

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
