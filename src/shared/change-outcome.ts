import type { JsonRecord } from './records'

/**
 * The state of a change when the response doesn't say whether it was made. `ended`: the service has finished with it.
 * `at work`: it may still be running, since a gateway times out long before the service does.
 */
export type Unsettled = 'ended' | 'at work'

/**
 * Whether a response is nothing but a message. A service that is down may send one with a success status: it contains
 * no data, and nothing was done.
 */
export const isMessageOnly = (response: JsonRecord): boolean => Object.keys(response).join() === 'message'

/** Pause before each check; all further checks use the last one. A change that was made shows at the second check. */
const PAUSES_MS = [0, 3_000, 5_000]

/** After this many checks, a change that still doesn't show was not made. With `at work` that takes a minute. */
const CHECKS_UNTIL_CERTAIN: Record<Unsettled, number> = { ended: 2, 'at work': 14 }

interface OutcomeCheckOptions {
  wait: (ms: number) => Promise<unknown>
  /** Called after each check that settled nothing. `couldSee` is false when the check itself failed. */
  onOpen?: (couldSee: boolean) => void
  /** Called after a failed check: whether to stop here, with the outcome unknown. */
  isEnough?: (checks: number) => boolean
}

/**
 * Checks for a change until its outcome is certain. `check` returns what was made, or null while everything is as
 * before, and throws when it can't tell. Resolves to null when the change was not made, and to undefined when the
 * outcome stays unknown.
 */
export async function waitForOutcome<Made>(
  check: () => Promise<Made | null>,
  unsettled: Unsettled,
  { wait, onOpen, isEnough = () => false }: OutcomeCheckOptions,
): Promise<Made | null | undefined> {
  for (let checks = 1; ; checks++) {
    await wait(PAUSES_MS[checks - 1] ?? Number(PAUSES_MS.at(-1)))
    const found = await check().catch(() => undefined)
    if (found) return found
    if (found === null && checks >= CHECKS_UNTIL_CERTAIN[unsettled]) return null
    if (found === undefined && isEnough(checks)) return undefined
    onOpen?.(found === null)
  }
}

/** After this time, an equal request counts as a new one. */
const SAME_REQUEST_MS = 60 * 60_000

/**
 * Remembers requests to start something, such as a build, whose result never showed up. It may still have started
 * later, so check `findLateStart` before sending an equal request: it must not start twice. `now` is a monotonic clock
 * in milliseconds.
 */
export function createUnconfirmedStarts(now: () => number) {
  const starts = new Map<string, { check: () => Promise<unknown>; at: number }>()
  return {
    note: (requestKey: string, check: () => Promise<unknown>) => void starts.set(requestKey, { check, at: now() }),
    forget: (requestKey: string) => void starts.delete(requestKey),
    /** What an earlier equal request has started after all, or null. Throws when that can't be checked. */
    async findLateStart(requestKey: string): Promise<unknown> {
      const start = starts.get(requestKey)
      const isSame = start !== undefined && now() - start.at < SAME_REQUEST_MS
      const late = isSame ? await start.check() : null
      starts.delete(requestKey)
      return late
    },
  }
}
