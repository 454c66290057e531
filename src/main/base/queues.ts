/** Runs `work` after all earlier work in the queue with this name has finished. */
type Queues = <T>(name: string, work: () => Promise<T>) => Promise<T>

/** Creates named queues. Work with the same name runs one at a time, work with different names in parallel. */
export function createQueues(): Queues {
  const lastTasks = new Map<string, Promise<unknown>>()

  return (name, work) => {
    const result = (lastTasks.get(name) ?? Promise.resolve()).then(work)
    const ended = result.then(
      () => {},
      () => {}, // the caller gets the error, and the queue continues
    )
    lastTasks.set(name, ended)
    void ended.then(() => {
      if (lastTasks.get(name) === ended) lastTasks.delete(name)
    })
    return result
  }
}
