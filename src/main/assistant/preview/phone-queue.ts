/** How long one job may block the others. Capturing all pages takes less than half of this. */
const MAX_BLOCKING_MS = 180_000

let last: Promise<unknown> = Promise.resolve()

/**
 * Queues work on the phone: it starts when all earlier work has ended. The assistant may request several captures at
 * once, and each would find the phone on the page of another.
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
