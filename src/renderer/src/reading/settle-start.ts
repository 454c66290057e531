import { unwrapData } from '#shared/records'
import { type Result, success } from '#shared/result'

/** Before each look; the last one counts for all that follow. What the service still works at shows at the second. */
const PAUSES_MS = [0, 3_000, 5_000]

/** What is not answered for so long may have been done all the same, and shows before the answer comes. */
const UNANSWERED_MS = 15_000

type Find = () => Promise<unknown>

/**
 * The answer to a request that starts a build, a send or an update, or makes another change. When nobody knows whether
 * it was done, this looks for it until it is certain: only then may the page say that it failed, or start it again.
 * `find` asks the service for the list itself, as a reading would give its last answer; it gives what was started, or
 * null, and throws when the list can't be read.
 */
export async function settleStart(asked: Promise<Result<unknown>>, find: Find): Promise<Result<unknown>> {
  const answer = await Promise.race([asked, findUnanswered(asked, find)])
  if (answer.ok) return success(unwrapData(answer.value))
  if (!answer.unsettled) return answer
  for (let look = 0; ; look++) {
    await pause(PAUSES_MS[look] ?? PAUSES_MS.at(-1))
    const found = await find().catch(() => undefined)
    if (found) return success(found)
    if (found === null && look > 0) {
      const { unsettled, ...settled } = answer
      return settled
    }
  }
}

/** Looks from time to time for as long as there is no answer. */
async function findUnanswered(asked: Promise<Result<unknown>>, find: Find): Promise<Result<unknown>> {
  let isAnswered = false
  const stop = () => {
    isAnswered = true
  }
  asked.then(stop, stop)
  for (;;) {
    await pause(UNANSWERED_MS)
    if (isAnswered) return asked
    const found = await find().catch(() => null)
    if (found) return success(found)
  }
}

const pause = (ms: number | undefined) => new Promise((resolve) => setTimeout(resolve, ms))
