/**
 * A job blocks the next job for at most this long, even if still running. Capturing all pages takes about half as long.
 */
const MAX_BLOCKING_MS = 180_000

let last: Promise<unknown> = Promise.resolve()

/** Runs jobs in the preview one at a time. Otherwise, parallel screenshots would show each other's pages. */
export function queuePreviewJob<T>(job: () => Promise<T>): Promise<T> {
  const result = last.then(job)
  last = last.then(
    () =>
      new Promise<void>((startNext) => {
        const timer = setTimeout(startNext, MAX_BLOCKING_MS).unref()
        const release = () => {
          clearTimeout(timer)
          startNext()
        }
        result.then(release, release) // the caller gets the error
      }),
  )
  return result
}
