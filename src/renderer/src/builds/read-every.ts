/** Reads at once and then at each interval. The answer of this function ends it, with the reads under way. */
export function readEvery<Answer>(
  everyMs: number,
  read: () => Promise<Answer>,
  use: (answer: Answer) => void,
): () => void {
  let current = true
  const readOnce = () =>
    read().then(
      (answer) => current && use(answer),
      // The next read may reach the service again.
      () => {},
    )
  void readOnce()
  const timer = setInterval(readOnce, everyMs)
  return () => {
    current = false
    clearInterval(timer)
  }
}
