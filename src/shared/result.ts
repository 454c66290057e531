import type { Unsettled } from './change-outcome'

/** The result of a request whose failure has to be shown to the merchant. */
export type Result<T> = { ok: true; value: T } | Failure

/**
 * `error` is one plain sentence; `code` identifies the few failures that the window handles differently. `unsettled`:
 * the change may have been made all the same. The caller has to check that before it reports the failure or tries
 * again.
 */
export type Failure = { ok: false; error: string; code?: string; unsettled?: Unsettled }

export function success<T>(value: T): Result<T> {
  return { ok: true, value }
}

export function failure(error: string, code?: string): Failure {
  return code === undefined ? { ok: false, error } : { ok: false, error, code }
}
