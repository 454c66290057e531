import { setTimeout as wait } from 'node:timers/promises'
import { FAILURES } from '#shared/failures'
import { isRecord, type JsonRecord } from '#shared/records'
import { findOut } from '#shared/was-it-done'
import { ApiError, isUnsettled } from './api-error'
import { type CallOptions, callForJson } from './client'

/** A change that takes longer counts as lost. */
export const PATIENCE_MS = 60_000

/** Whoever asked can't wait for ever: so many looks take a minute, and longer where each waits for a dead line. */
const MOST_LOOKS = 14
const MOST_MS = 75_000

/**
 * Asks the service for a change. Where its answer doesn't say whether the change was made, `look` finds out: it gives
 * what stands for the answer, null while everything is as before, and throws when it can't tell. `ask` gives null for an
 * answer that says nothing.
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

  const until = performance.now() + MOST_MS
  const isEnough = (looks: number) => looks >= MOST_LOOKS || performance.now() > until
  const made = await findOut(look, answer?.unsettled ?? 'ended', { wait, isEnough })
  if (made) return made
  throw made === null ? notDone(answer) : new ApiError(FAILURES.notKnownDone, { status: 0, unsettled: 'at work' })
}

/** Asks for a change. Null when the answer does not say that it was made. */
export async function askForChange(
  method: string,
  path: string,
  body?: JsonRecord | Uint8Array,
  options?: Pick<CallOptions, 'onRepeat'>,
): Promise<JsonRecord | null> {
  const answer = await callForJson(method, path, body, { withinMs: PATIENCE_MS, ...options })
  if (answer === undefined) return {} // a 204
  // A service that is away may answer nothing but a message, with a good status.
  return isRecord(answer) && (answer.success === true || !('message' in answer)) ? answer : null
}

/** The same for whoever looks by themselves what became of it: it fails where the answer does not say. */
export async function makeChange(method: string, path: string, body?: JsonRecord): Promise<JsonRecord> {
  const answer = await askForChange(method, path, body)
  if (answer === null) throw new ApiError(FAILURES.notDone, { status: 0, unsettled: 'ended' })
  return answer
}

/** With the words of the service, where it had some: those of a gateway, or of a line that was cut, are over by now. */
function notDone(trouble: ApiError | null): ApiError {
  return trouble?.unsettled === 'ended' && trouble.status >= 400
    ? new ApiError(trouble.message, { ...trouble, unsettled: undefined })
    : new ApiError(FAILURES.notDone, { status: 0 })
}
