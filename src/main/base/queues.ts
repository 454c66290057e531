/** Runs the work in the queue of that name, after all earlier work there has ended. */
type Queues = <T>(name: string, work: () => Promise<T>) => Promise<T>

/** One queue for each name; those of different names don't wait for each other. */
export function createQueues(): Queues {
  const lastInLine = new Map<string, Promise<unknown>>()

  return (name, work) => {
    const turn = (lastInLine.get(name) ?? Promise.resolve()).then(work)
    const ended = turn.then(
      () => {},
      () => {}, // the caller gets the error; the next in the queue does not
    )
    lastInLine.set(name, ended)
    void ended.then(() => {
      if (lastInLine.get(name) === ended) lastInLine.delete(name)
    })
    return turn
  }
}
