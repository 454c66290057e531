/** After this time, the next job starts even if this one is still running. Capturing all pages takes less than half. */
const MAX_BLOCKING_MS = 180_000

let last: Promise<unknown> = Promise.resolve()

/**
 * Runs jobs on the phone one after the other. If the assistant requests several screenshots at once, each needs the
 * phone on a different page.
 */
export function queuePhoneWork<T>(work: () => Promise<T>): Promise<T> {
  const turn = last.then(work)
  last = new Promise<void>((next) => {
    const timer = setTimeout(next, MAX_BLOCKING_MS).unref()
    const end = () => {
      clearTimeout(timer)
      next()
    }
    turn.then(end, end) // the caller gets the error
  })
  return turn
}
