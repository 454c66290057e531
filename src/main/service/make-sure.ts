import { setTimeout as wait } from 'node:timers/promises'
import { isRecord, type JsonRecord } from '#shared/records'
import { ApiError, isUnsettled } from './api-error'
import { callForJson } from './client'

/** A change that takes longer counts as lost. */
export const PATIENCE_MS = 60_000

/** The pauses before each look. What the service still works at shows at the second one. */
const LOOKS_MS = [0, 3_000, 5_000]

const NOT_DONE = 'Tessaly did not make the change. Try again in a moment.'
const UNKNOWN = 'Tessaly did not say whether the change was made. Look at it before you try again.'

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
    if (isUnsettled(error)) return error as ApiError
    throw error
  })
  if (answer !== null && !(answer instanceof ApiError)) return answer

  for (const [index, pause] of LOOKS_MS.entries()) {
    await wait(pause)
    const seen = await look().catch(() => undefined)
    if (seen) return seen
    if (seen === null && index > 0) throw notDone(answer)
  }
  throw new ApiError(UNKNOWN, { status: 0, unsettled: true })
}

/** Asks for a change. Null when the answer does not say that it was made. */
export async function askForChange(method: string, path: string, body?: JsonRecord): Promise<JsonRecord | null> {
  const answer = await callForJson(method, path, body, { withinMs: PATIENCE_MS })
  if (answer === undefined) return {} // a 204
  // A service that is away may answer nothing but a message, with a good status.
  return isRecord(answer) && (answer.success === true || !('message' in answer)) ? answer : null
}

/** With the words of the service, where it had some. */
function notDone(trouble: ApiError | null): ApiError {
  const hasWords = trouble !== null && (trouble.status === 0 || trouble.status >= 400)
  return hasWords
    ? new ApiError(trouble.message, { ...trouble, unsettled: false })
    : new ApiError(NOT_DONE, { status: 0 })
}
