/** After this time, the next job starts even if this one is still running. Capturing all pages takes half as long. */
const MAX_BLOCKING_MS = 180_000

let last: Promise<unknown> = Promise.resolve()

/** Runs jobs on the phone one at a time. Otherwise, parallel screenshots would show each other's pages. */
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
