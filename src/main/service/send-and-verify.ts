import { setTimeout as wait } from 'node:timers/promises'
import { waitForChangeOutcome } from '#shared/change-outcome'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { type JsonRecord, recordOrEmpty } from '#shared/records'
import { ApiError, isUnknownOutcomeError } from './api-error'
import { requestJson } from './client'

/** Time limit for a request that changes data. */
export const CHANGE_TIMEOUT_MS = 60_000

/** Limits for checking the outcome of a change. This many checks take a minute, or longer if each one times out. */
const MAX_CHECKS = 14
const MAX_CHECK_MS = 75_000

/**
 * Makes a change at the service. If the response doesn't show whether the change was made, `checkOutcome` has to find
 * out: it returns a substitute for the response if the change was made, null if it wasn't, and throws if that can't be
 * determined. `sendChange` returns null if its response is unclear.
 */
export async function sendAndVerify<T extends object>(
  sendChange: () => Promise<T | null>,
  checkOutcome: () => Promise<T | null>,
): Promise<T> {
  let unclearError: ApiError | null = null
  try {
    const response = await sendChange()
    if (response !== null) return response
  } catch (error) {
    if (!isUnknownOutcomeError(error)) throw error
    unclearError = error
  }

  const deadline = performance.now() + MAX_CHECK_MS
  const shouldGiveUp = (checks: number) => checks >= MAX_CHECKS || performance.now() > deadline
  const outcome = await waitForChangeOutcome(checkOutcome, unclearError?.unknownOutcome ?? 'ended', {
    wait,
    shouldGiveUp,
  })
  if (outcome === undefined) throw new ApiError(ERROR_MESSAGES.notKnownDone, { status: 0, unknownOutcome: 'at work' })
  if (outcome === null) throw notDoneError(unclearError)
  return outcome
}

/** Sends a change, with a time limit. */
export async function requestChange(method: string, path: string, body?: JsonRecord): Promise<JsonRecord> {
  return recordOrEmpty(await requestJson(method, path, body, { withinMs: CHANGE_TIMEOUT_MS }))
}

/**
 * Returns the error for a change that was not made, with the service's own message. The message of a gateway or a
 * broken connection is replaced, since the service can be reached again by now.
 */
function notDoneError(error: ApiError | null): ApiError {
  return error?.unknownOutcome === 'ended' && error.status >= 400
    ? new ApiError(error.message, { ...error, unknownOutcome: undefined })
    : new ApiError(ERROR_MESSAGES.notDone, { status: 0 })
}
