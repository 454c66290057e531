/** Runs `task` after all earlier tasks in the queue with this name have finished. */
type Queues = <T>(name: string, task: () => Promise<T>) => Promise<T>

/** Creates named queues. Tasks in the same queue run one at a time, those in different queues in parallel. */
export function createNamedQueues(): Queues {
  const lastTasks = new Map<string, Promise<unknown>>()

  return (name, task) => {
    const result = (lastTasks.get(name) ?? Promise.resolve()).then(task)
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
