import type { UnknownOutcomeReason } from './change-outcome'

/** The result of a request: a value, or an error to show to the merchant. */
export type Result<T> = { ok: true; value: T } | Failure

/**
 * `error` is a sentence for the merchant. `code` identifies the few errors that the window handles differently.
 * `unknownOutcome`: the change may have been made anyway, so the caller has to check this before it reports the error
 * or retries.
 */
export type Failure = { ok: false; error: string; code?: string; unknownOutcome?: UnknownOutcomeReason }

export function success<T>(value: T): Result<T> {
  return { ok: true, value }
}

export function failure(error: string, code?: string): Failure {
  return code === undefined ? { ok: false, error } : { ok: false, error, code }
}
