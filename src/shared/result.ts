import type { Unsettled } from './was-it-done'

/** What a request answers when its failure is something the merchant must read. */
export type Result<T> = { ok: true; value: T } | Failure

/**
 * `error` is one plain sentence; `code` names the few failures that the window treats apart. `unsettled`: nobody knows
 * whether what was asked for was done. Whoever asked looks before they say so, and before they ask again.
 */
export type Failure = { ok: false; error: string; code?: string; unsettled?: Unsettled }

export function success<T>(value: T): Result<T> {
  return { ok: true, value }
}

export function failure(error: string, code?: string): Failure {
  return code === undefined ? { ok: false, error } : { ok: false, error, code }
}
