/** A figure that is held to a multiple of its yardstick. */
export function timesRow(measured: string | undefined, yardstick: string, times: number, limit: number) {
  return { measured, yardstick, result: `${times.toFixed(2)} times`, goal: `at most ${limit} times` }
}

interface MoreThan {
  /** What it is measured beside: "the agent alone". */
  yardstick: string
  limit: number
  unit?: string
}

/** A figure that is held to so much more than its yardstick. */
export function moreRow(measured: number, beside: number, { yardstick, limit, unit = 'ms' }: MoreThan) {
  const [ours, bare] = [measured, beside].map(Math.round) as [number, number]
  return {
    measured: `${ours} ${unit}`,
    yardstick: `${bare} ${unit}, ${yardstick}`,
    result: `${ours - bare} ${unit} more`,
    goal: `at most ${limit} ${unit} more`,
  }
}

export function median(values: number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? 0
}

export async function time(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now()
  await work()
  return Math.round(performance.now() - start)
}

export function timeNow(work: () => unknown): number {
  const start = performance.now()
  work()
  return performance.now() - start
}

export async function painted(run: (script: string) => Promise<unknown>, words: string): Promise<void> {
  const script = `new Promise((resolve) => {
    const look = () => requestAnimationFrame(document.body?.innerText.includes('${words}') ? () => setTimeout(resolve) : look)
    look()
  })`
  // The empty page that a window begins with goes away while it is asked.
  await run(script).catch(() => painted(run, words))
}
