import type { JobKind } from './stages'

/** What can be made to fail: a job, or the creation of signing credentials for iPhone builds. */
export type FailureKind = JobKind | 'signing'

export type RequestedFailures = ReturnType<typeof createRequestedFailures>

/** Stores the failures that a test, or the user of the demo, has requested for the next jobs. */
export function createRequestedFailures() {
  const requestedReasons = new Map<FailureKind, string>()

  return {
    set: (kind: FailureKind, reason: string) => void requestedReasons.set(kind, reason),
    isWaiting: (kind: FailureKind) => requestedReasons.has(kind),
    /**
     * Returns the reason of a requested failure and clears it, so that only one job fails; null if none was requested.
     */
    take(kind: FailureKind): string | null {
      const reason = requestedReasons.get(kind) ?? null
      requestedReasons.delete(kind)
      return reason
    },
  }
}
