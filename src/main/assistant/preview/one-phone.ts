/** A look at all pages takes less than half of this. Who hangs for longer no longer holds up the others. */
const LONGEST_MS = 180_000

let last: Promise<unknown> = Promise.resolve()

/**
 * Runs the work once whatever the assistant does on the phone before it has ended. It may ask for several looks at once,
 * and each would find the phone on the page of another.
 */
export function onPhone<T>(work: () => Promise<T>): Promise<T> {
  const turn = last.then(work)
  last = new Promise<void>((next) => {
    const timer = setTimeout(next, LONGEST_MS).unref()
    const end = () => {
      clearTimeout(timer)
      next()
    }
    turn.then(end, end) // whoever asked for the work hears of its failure
  })
  return turn
}
