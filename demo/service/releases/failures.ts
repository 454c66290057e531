import type { JobKind } from './stages'

/** What can be told to fail: a job, or the making of an iPhone signing set. */
export type CanFail = JobKind | 'signing'

export type Failures = ReturnType<typeof createFailures>

/** What goes wrong next, because a test or the merchant of the demo wants to see it. */
export function createFailures() {
  const waiting = new Map<CanFail, string>()

  return {
    set: (kind: CanFail, reason: string) => void waiting.set(kind, reason),
    isWaiting: (kind: CanFail) => waiting.has(kind),
    /** The reason, once. */
    take(kind: CanFail): string | null {
      const reason = waiting.get(kind) ?? null
      waiting.delete(kind)
      return reason
    },
  }
}
