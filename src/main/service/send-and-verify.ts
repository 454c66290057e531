import { setTimeout as wait } from 'node:timers/promises'
import { waitForChangeOutcome } from '#shared/change-outcome'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { isRecord, type JsonRecord } from '#shared/records'
import { ApiError, isUnknownOutcomeError } from './api-error'
import { requestJson, type ServiceCallOptions } from './client'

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

/** Sends a change. Returns null if the response doesn't confirm that the change was made. */
export async function requestChange(
  method: string,
  path: string,
  body?: JsonRecord | Uint8Array,
  options?: Pick<ServiceCallOptions, 'onRepeat'>,
): Promise<JsonRecord | null> {
  const response = await requestJson(method, path, body, { withinMs: CHANGE_TIMEOUT_MS, ...options })
  if (response === undefined) return {} // 204 No Content
  // A service that is down may respond with only a message and a success status.
  return isRecord(response) && (response.success === true || !('message' in response)) ? response : null
}

/**
 * Like `requestChange`, but throws if the response doesn't confirm the change. For callers that handle an unknown
 * outcome themselves.
 */
export async function requestChangeOrThrow(method: string, path: string, body?: JsonRecord): Promise<JsonRecord> {
  const response = await requestChange(method, path, body)
  if (response === null) throw new ApiError(ERROR_MESSAGES.notDone, { status: 0, unknownOutcome: 'ended' })
  return response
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
