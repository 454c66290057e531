import { parseDesignRejection } from '#shared/designer/rejections'
import type { Failure } from '#shared/result'
import type { DesignChange } from '#shared/theme'
import { hasSameTarget, omitPreviousLists, overwritesChange } from './edits'

/** A change that was rejected or not saved. It is kept for a retry, but no longer shown once the design is reloaded. */
export interface RejectedChange {
  change: DesignChange
  error: string
}

/** Appends a rejected change, and drops older changes that it overwrites. */
export function addRejectedChange(
  rejected: readonly RejectedChange[],
  change: DesignChange,
  failure: Failure,
): RejectedChange[] {
  const remaining = rejected.filter((older) => !overwritesChange(change, older.change))
  // Omit the previous lists if they may be outdated at the retry: this change may have been saved after all, or an
  // older change to the same section is retried first.
  const isUnreliable =
    failure.unknownOutcome !== undefined || remaining.some((older) => hasSameTarget(change, older.change))
  return [...remaining, { change: isUnreliable ? omitPreviousLists(change) : change, error: failure.error }]
}

/**
 * Returns the rejected changes that still have to be shown after `saved` was saved, without those that `saved`
 * overwrites. If `saved` is a new change and not a retry, also omits invalid changes and a section that the merchant has
 * now added by hand, but keeps changes that may succeed later, for example once a colleague has closed the Designer.
 */
export function getRemainingRejectedChanges(
  rejected: readonly RejectedChange[],
  saved: DesignChange,
  isNewChange: boolean,
): RejectedChange[] {
  const remaining = rejected.filter(({ change, error }) => {
    const isInvalid = parseDesignRejection(error) !== null
    const isAddedByHand = change.kind === 'addBlock' && saved.kind === 'addBlock' && change.type === saved.type
    return !overwritesChange(saved, change) && !(isNewChange && (isInvalid || isAddedByHand))
  })
  const last = remaining.at(-1)
  const canRetryOverwriteSaved = remaining.some(({ change }) => hasSameTarget(saved, change))
  if (!last || !canRetryOverwriteSaved) return remaining
  // List the saved change too, so that a retry repeats it after the older ones. The status still shows the last error.
  return [...remaining, { change: omitPreviousLists(saved), error: last.error }]
}

/**
 * Returns the changes to send on a retry: the rejected ones that no newer change overwrites, followed by pending
 * changes to the same target, so that older values don't win.
 */
export function getChangesToRetry(rejected: readonly RejectedChange[], newer: readonly DesignChange[]): DesignChange[] {
  const retried = rejected
    .map(({ change }) => change)
    .filter((older) => !newer.some((change) => overwritesChange(change, older)))
  const repeated = newer.filter((change) => retried.some((older) => hasSameTarget(change, older)))
  return [...retried, ...repeated.map(omitPreviousLists)]
}
