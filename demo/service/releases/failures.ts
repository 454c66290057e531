import type { JobKind } from './stages'

/** What can be made to fail: a job, or the creation of signing credentials for iPhone. */
export type FailureKind = JobKind | 'signing'

export type Failures = ReturnType<typeof createFailures>

/** Failures for the next jobs, requested by a test or by whoever tries the demo. */
export function createFailures() {
  const waiting = new Map<FailureKind, string>()

  return {
    set: (kind: FailureKind, reason: string) => void waiting.set(kind, reason),
    isWaiting: (kind: FailureKind) => waiting.has(kind),
    /** Returns the reason and clears it, so that only one job fails. */
    take(kind: FailureKind): string | null {
      const reason = waiting.get(kind) ?? null
      waiting.delete(kind)
      return reason
    },
  }
}
