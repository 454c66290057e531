let last: Promise<unknown> = Promise.resolve()

/**
 * Runs the work once whatever the assistant does on the phone before it has ended. It may ask for several looks at once,
 * and each would find the phone on the page of another.
 */
export function onPhone<T>(work: () => Promise<T>): Promise<T> {
  const turn = last.then(work)
  last = turn.catch(() => {}) // whoever asked for the work hears of its failure
  return turn
}
