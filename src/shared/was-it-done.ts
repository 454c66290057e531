import type { JsonRecord } from './records'

/**
 * How a change stands whose answer doesn't say whether it was made: the service has ended with it, or may be at work
 * still. A gateway gives up long before the service does, and what was asked for comes after that.
 */
export type Unsettled = 'ended' | 'at work'

/** A service that is away may say so with a good status: that is no list, and nothing was done. */
export const isExcuse = (answer: JsonRecord): boolean => Object.keys(answer).join() === 'message'

/** Before each look; the last one counts for all that follow. What was made shows at the second. */
const PAUSES_MS = [0, 3_000, 5_000]

/** After so many looks what doesn't show is not coming any more. While the service may be at work, that is a minute. */
const LOOKS: Record<Unsettled, number> = { ended: 2, 'at work': 14 }

interface Looking {
  wait: (ms: number) => Promise<unknown>
  /** Hears after each look that settled nothing whether there was anything to see. */
  onOpen?: (couldSee: boolean) => void
  /** After a look that failed: whether to leave it at that, with nobody knowing what became of the change. */
  isEnough?: (looks: number) => boolean
}

/**
 * Looks for a change until it is certain what became of it. `look` gives what was made, null while everything is as
 * before, and throws when it can't tell. The answer is null when the change was not made, undefined when nobody knows.
 */
export async function findOut<Made>(
  look: () => Promise<Made | null>,
  unsettled: Unsettled,
  { wait, onOpen, isEnough = () => false }: Looking,
): Promise<Made | null | undefined> {
  for (let looks = 1; ; looks++) {
    await wait(PAUSES_MS[looks - 1] ?? Number(PAUSES_MS.at(-1)))
    const seen = await look().catch(() => undefined)
    if (seen) return seen
    if (seen === null && looks >= LOOKS[unsettled]) return null
    if (seen === undefined && isEnough(looks)) return undefined
    onOpen?.(seen === null)
  }
}

/** What was looked for in vain so long ago is not taken for the same wish any more. */
const SAME_WISH_MS = 60 * 60_000

/**
 * Starts that were looked for in vain. Should one have come later after all, the same wish is not a second one: whoever
 * starts something looks here first. `now` is the time by a clock that nobody sets.
 */
export function createVainStarts(now: () => number) {
  const starts = new Map<string, { look: () => Promise<unknown>; at: number }>()
  return {
    note: (wish: string, look: () => Promise<unknown>) => void starts.set(wish, { look, at: now() }),
    forget: (wish: string) => void starts.delete(wish),
    /** What came of the same wish after all, null when nothing did; throws when it can't be seen. */
    async lateOne(wish: string): Promise<unknown> {
      const start = starts.get(wish)
      const isSame = start !== undefined && now() - start.at < SAME_WISH_MS
      const late = isSame ? await start.look() : null
      starts.delete(wish)
      return late
    },
  }
}
