import { unwrapData } from '../../../shared/records'
import { type Result, success } from '../../../shared/result'

/** Before each look; the last one counts for all that follow. What the service still works at shows at the second. */
const PAUSES_MS = [0, 3_000, 5_000]

/**
 * The answer to a request that starts a build, a send or an update. When nobody knows whether it was started, this looks
 * for it until it is certain: only then may the page say that it failed, or start it again. `find` asks the service for
 * the list itself, as a reading would give its last answer; it gives what was started, or null, and throws when the list
 * can't be read.
 */
export async function settleStart(
  asked: Promise<Result<unknown>>,
  find: () => Promise<unknown>,
): Promise<Result<unknown>> {
  const answer = await asked
  if (answer.ok) return success(unwrapData(answer.value))
  if (!answer.unsettled) return answer
  for (let look = 0; ; look++) {
    await new Promise((resolve) => setTimeout(resolve, PAUSES_MS[look] ?? PAUSES_MS.at(-1)))
    const found = await find().catch(() => undefined)
    if (found) return success(found)
    if (found === null && look > 0) {
      const { unsettled, ...settled } = answer
      return settled
    }
  }
}
