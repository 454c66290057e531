import { setTimeout as wait } from 'node:timers/promises'
import { waitForOutcome } from '#shared/change-outcome'
import { FAILURES } from '#shared/failures'
import { isRecord, type JsonRecord } from '#shared/records'
import { ApiError, isUnsettled } from './api-error'
import { type CallOptions, requestJson } from './client'

/** The time limit for a change. */
export const CHANGE_TIMEOUT_MS = 60_000

/** The caller can't wait for ever: this many checks take a minute, and longer when each has to time out. */
const MAX_CHECKS = 14
const MAX_CHECK_MS = 75_000

/**
 * Makes a change at the service. When the response leaves open whether it was made, `look` finds out: it returns a
 * substitute for the response, null while everything is as before, and throws when it can't tell. `ask` returns null
 * for a response that says nothing.
 */
export async function makeSure<T extends object>(
  ask: () => Promise<T | null>,
  look: () => Promise<T | null>,
): Promise<T> {
  const answer = await ask().catch((error: unknown) => {
    if (isUnsettled(error)) return error
    throw error
  })
  if (answer !== null && !(answer instanceof ApiError)) return answer

  const until = performance.now() + MAX_CHECK_MS
  const isEnough = (looks: number) => looks >= MAX_CHECKS || performance.now() > until
  const made = await waitForOutcome(look, answer?.unsettled ?? 'ended', { wait, isEnough })
  if (made) return made
  throw made === null ? notDone(answer) : new ApiError(FAILURES.notKnownDone, { status: 0, unsettled: 'at work' })
}

/** Sends a change. Null when the response does not say that it was made. */
export async function requestChange(
  method: string,
  path: string,
  body?: JsonRecord | Uint8Array,
  options?: Pick<CallOptions, 'onRepeat'>,
): Promise<JsonRecord | null> {
  const answer = await requestJson(method, path, body, { withinMs: CHANGE_TIMEOUT_MS, ...options })
  if (answer === undefined) return {} // a 204
  // A service that is away may send nothing but a message, with a success status.
  return isRecord(answer) && (answer.success === true || !('message' in answer)) ? answer : null
}

/** `requestChange` for callers that check by themselves what became of it: throws when the response does not say. */
export async function makeChange(method: string, path: string, body?: JsonRecord): Promise<JsonRecord> {
  const answer = await requestChange(method, path, body)
  if (answer === null) throw new ApiError(FAILURES.notDone, { status: 0, unsettled: 'ended' })
  return answer
}

/** Keeps the service's own error message. That of a gateway or a broken connection no longer applies. */
function notDone(trouble: ApiError | null): ApiError {
  return trouble?.unsettled === 'ended' && trouble.status >= 400
    ? new ApiError(trouble.message, { ...trouble, unsettled: undefined })
    : new ApiError(FAILURES.notDone, { status: 0 })
}
