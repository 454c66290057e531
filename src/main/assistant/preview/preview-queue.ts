/**
 * A job blocks the next job for at most this long, even if still running. Capturing all pages takes about half as long.
 */
const MAX_BLOCKING_MS = 180_000

/** Resolves when the next job may start. */
let nextStart: Promise<void> = Promise.resolve()

/** Runs jobs in the preview one at a time. Otherwise, parallel screenshots would show each other's pages. */
export function queuePreviewJob<T>(job: () => Promise<T>): Promise<T> {
  const result = nextStart.then(job)
  nextStart = nextStart.then(() => waitUntilDone(result))
  return result
}

/** Resolves when a job has succeeded or failed, or after `MAX_BLOCKING_MS`. */
function waitUntilDone(job: Promise<unknown>): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(resolve, MAX_BLOCKING_MS).unref()
    const finish = () => {
      clearTimeout(timer)
      resolve()
    }
    job.then(finish, finish)
  })
}
