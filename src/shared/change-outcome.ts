/**
 * Why it is unknown whether the service made a change. `ended`: the service has finished the request without confirming
 * the change. `at work`: the service may still be processing the request, since gateways time out long before it does.
 */
export type UnknownOutcomeReason = 'ended' | 'at work'

/** Pauses before the first checks. By the second check, every change that the service has finished is visible. */
const FIRST_PAUSES_MS = [0, 3_000]
const LATER_PAUSE_MS = 5_000

/**
 * Number of checks after which a change that can't be found counts as not made. For `at work`, these checks take about
 * a minute.
 */
const CHECKS_UNTIL_CERTAIN: Record<UnknownOutcomeReason, number> = { ended: 2, 'at work': 14 }

interface OutcomeCheckOptions {
  wait: (ms: number) => Promise<unknown>
  /** Called after each check without a clear result. `hasFailed` is true if the check itself failed. */
  onUnclearCheck?: (hasFailed: boolean) => void
  /** Called after a failed check. Return true to give up, with the outcome still unknown. */
  shouldGiveUp?: (checkCount: number) => boolean
}

/**
 * Polls until it is certain whether a change was made. `check` resolves to the result of the change, or to null if
 * nothing has changed, and rejects if it can't tell. Resolves to null if the change was not made, and to undefined if
 * the outcome stays unknown.
 */
export async function waitForChangeOutcome<ChangeResult>(
  check: () => Promise<ChangeResult | null>,
  unknownOutcome: UnknownOutcomeReason,
  { wait, onUnclearCheck, shouldGiveUp = () => false }: OutcomeCheckOptions,
): Promise<ChangeResult | null | undefined> {
  for (let checkCount = 1; ; checkCount++) {
    await wait(FIRST_PAUSES_MS[checkCount - 1] ?? LATER_PAUSE_MS)
    const result = await check().catch(() => undefined)
    if (result) return result
    const hasFailed = result === undefined
    if (hasFailed && shouldGiveUp(checkCount)) return undefined
    // Earlier checks that failed count too: what matters is how much time the service had.
    const isCertain = !hasFailed && checkCount >= CHECKS_UNTIL_CERTAIN[unknownOutcome]
    if (isCertain) return null
    onUnclearCheck?.(hasFailed)
  }
}

/** After this time, an identical request counts as a new request, not as a retry. */
const SAME_REQUEST_MS = 60 * 60_000

/**
 * Remembers requests to start something, such as a build, whose outcome is unknown. The build may have started later,
 * so call `findLateStart` before repeating the request, to avoid a second build. `now` returns the milliseconds of a
 * monotonic clock.
 */
export function createUnconfirmedJobTracker(now: () => number) {
  const unconfirmedJobs = new Map<string, { check: () => Promise<unknown>; requestedAt: number }>()
  return {
    note: (requestKey: string, check: () => Promise<unknown>) =>
      void unconfirmedJobs.set(requestKey, { check, requestedAt: now() }),
    forget: (requestKey: string) => void unconfirmedJobs.delete(requestKey),
    /**
     * Returns what an earlier identical request has started after all, such as a build; null if nothing. Rejects if
     * this can't be checked.
     */
    async findLateStart(requestKey: string): Promise<unknown> {
      const job = unconfirmedJobs.get(requestKey)
      const isRetry = job !== undefined && now() - job.requestedAt < SAME_REQUEST_MS
      const startedJob = isRetry ? await job.check() : null
      unconfirmedJobs.delete(requestKey)
      return startedJob
    },
  }
}
