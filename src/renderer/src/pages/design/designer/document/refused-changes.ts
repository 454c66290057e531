import { FAILURES } from '#shared/failures'
import type { Failure } from '#shared/result'
import type { DesignChange } from '#shared/theme'
import { hasSameTarget, overwritesChange, withoutBefore } from './edits'

/** A change that was not saved. It disappears with the next document that loads, but is kept for a retry. */
export interface RefusedChange {
  change: DesignChange
  error: string
}

/** Adds a refused change at the end, and drops older ones that it overwrites. */
export function addRefusedChange(
  refused: readonly RefusedChange[],
  change: DesignChange,
  failed: Failure,
): RefusedChange[] {
  const left = refused.filter((older) => !overwritesChange(change, older.change))
  // The lists may be different by the time of a retry, so `before` can't be relied on.
  const isInDoubt = failed.unsettled !== undefined || left.some((older) => hasSameTarget(change, older.change))
  return [...left, { change: isInDoubt ? withoutBefore(change) : change, error: failed.error }]
}

/**
 * Returns the refused changes that remain after `saved` was saved. One that was rejected for a reason is the merchant's
 * to fix, and dropped with their next change. One that failed for a network or server error stays: "Saved" would hide
 * it.
 */
export function remainingRefusedChanges(
  refused: readonly RefusedChange[],
  saved: DesignChange,
  isNewChange: boolean,
): RefusedChange[] {
  const left = refused.filter(
    ({ change, error }) => !overwritesChange(saved, change) && (!isNewChange || isServiceFailure(error)),
  )
  const last = left.at(-1)
  if (!last || !left.some(({ change }) => hasSameTarget(saved, change))) return left
  // A retry of an older change must not overwrite the saved one, so the saved one is then made again after it.
  return [...left, { ...last, change: withoutBefore(saved) }]
}

/**
 * Returns the changes that a retry makes: the refused ones that nothing has overwritten since, then the pending ones
 * that may set the same values, so that an older change does not overwrite them.
 */
export function changesToRetry(refused: readonly RefusedChange[], newer: readonly DesignChange[]): DesignChange[] {
  const left = refused
    .map(({ change }) => change)
    .filter((older) => !newer.some((change) => overwritesChange(change, older)))
  return [...left, ...newer.filter((change) => left.some((older) => hasSameTarget(change, older))).map(withoutBefore)]
}

/** Whether the error is a network or server failure, not a rejection of the change. */
const isServiceFailure = (error: string) => Object.values<string>(FAILURES).includes(error)
