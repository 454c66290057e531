import { type JsonRecord, unwrapData } from '#shared/records'
import { type Failure, failure, type Result, success } from '#shared/result'
import { createVainStarts, findOut } from '#shared/was-it-done'

/** What is not answered for so long may have been done all the same, and shows before the answer comes. */
const UNANSWERED_MS = 15_000

type Find = () => Promise<unknown>

/**
 * The answer to a request that makes a change. When nobody knows whether it was done, this looks for it until it is
 * certain: only then may the page say that it failed. `find` asks the service for the list itself, as a reading would
 * give its last answer; it gives what was changed, or null, and throws when the list can't be read.
 */
export async function settleStart(asked: Promise<Result<unknown>>, find: Find): Promise<Result<unknown>> {
  const answer = await Promise.race([asked, findUnanswered(asked, find)])
  if (answer.ok) return success(unwrapData(answer.value))
  if (!answer.unsettled) return answer
  const { unsettled, ...settled } = answer
  const found = await findOut(async () => (await find()) ?? null, unsettled, { wait: pause })
  return found ? success(found) : settled
}

const vainStarts = createVainStarts()
const running = new Map<string, Promise<Result<unknown>>>()

/**
 * Has the service begin what must not be done twice: a build, a send, an update. The same wish while that is under way is
 * no second one. After one that was not found it begins with another look, and without that look nothing is sent.
 */
export function startOnce(path: string, body: JsonRecord, find: Find): Promise<Result<unknown>> {
  const wish = JSON.stringify([path, body])
  const started = running.get(wish) ?? start(wish, path, body, find).finally(() => running.delete(wish))
  running.set(wish, started)
  return started
}

/**
 * The same for what shows in a list: nothing is sent without a fresh look at it. `pick` finds what was started among the
 * new entries.
 */
export async function startListed<Item extends { id: string }>(
  path: string,
  body: JsonRecord,
  { list, pick }: { list: () => Promise<Item[]>; pick: (added: Item[]) => unknown },
): Promise<Result<unknown>> {
  try {
    const known = new Set((await list()).map(({ id }) => id))
    return await startOnce(path, body, async () => pick((await list()).filter(({ id }) => !known.has(id))))
  } catch (reason) {
    return failure((reason as Error).message)
  }
}

async function start(wish: string, path: string, body: JsonRecord, find: Find): Promise<Result<unknown>> {
  try {
    const late = await vainStarts.lateOne(wish)
    if (late) return success(late)
  } catch (reason) {
    return failure((reason as Error).message)
  }
  const asked = window.tessly.api.post(path, body)
  const answer = await settleStart(asked, find)
  if (answer.ok) return answer
  const { unsettled } = (await asked) as Failure
  if (unsettled) vainStarts.note(wish, find)
  return answer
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

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
