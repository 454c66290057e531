/** Returns a table row for a figure whose limit is a multiple of its baseline. */
export function createRatioRow(measured: string | undefined, baseline: string, ratio: number, limit: number) {
  return { measured, baseline, result: `${ratio.toFixed(2)} times`, goal: `at most ${limit} times` }
}

interface DifferenceOptions {
  /** The baseline that the figure is compared with, such as "the agent by itself". */
  baseline: string
  limit: number
  unit?: string
}

/** Returns a table row for a figure that may exceed its baseline by a fixed amount. */
export function createDifferenceRow(
  measured: number,
  baselineValue: number,
  { baseline, limit, unit = 'ms' }: DifferenceOptions,
) {
  const [roundedMeasured, roundedBaseline] = [measured, baselineValue].map(Math.round) as [number, number]
  return {
    measured: `${roundedMeasured} ${unit}`,
    baseline: `${roundedBaseline} ${unit}, ${baseline}`,
    result: `${roundedMeasured - roundedBaseline} ${unit} more`,
    goal: `at most ${limit} ${unit} more`,
  }
}

export function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0
}

export async function time(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now()
  await work()
  return Math.round(performance.now() - start)
}

export function measureSync(work: () => unknown): number {
  const start = performance.now()
  work()
  return performance.now() - start
}

export async function waitUntilPainted(run: (script: string) => Promise<unknown>, text: string): Promise<void> {
  const script = `new Promise((resolve) => {
    const check = () => requestAnimationFrame(document.body?.innerText.includes('${text}') ? () => setTimeout(resolve) : check)
    check()
  })`
  // A new window starts with an empty page. The script fails when this page is replaced, and then runs again in the new
  // page.
  await run(script).catch(() => waitUntilPainted(run, text))
}
