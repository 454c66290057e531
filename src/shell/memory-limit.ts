import { readFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import type { DevTools } from './devtools'
import { runProgram } from './programs'

/** Interval of the checks: a page can make its browser take more than a gigabyte a second. */
const CHECK_INTERVAL_MS = 150

/** Calls `end` as soon as a process of the browser uses more memory than that. Returns a function that stops it. */
export function limitMemory({ browser }: DevTools, maxBytes: number, end: () => void): () => void {
  let isWatched = true
  async function watch(): Promise<void> {
    while (isWatched) {
      const begun = performance.now()
      const { processInfo } = await browser.send('SystemInfo.getProcessInfo')
      const taken = await memoryOf(processInfo.map(({ id }) => id))
      const greedy = taken.filter(({ bytes }) => bytes > maxBytes)
      if (greedy.length > 0) {
        end()
        // A process that is busy drawing outlives its browser by seconds, and uses ever more memory.
        for (const { id } of greedy) process.kill(id, 'SIGKILL')
        return
      }
      // Reading the memory usage is slow on some systems.
      await wait(Math.max(CHECK_INTERVAL_MS, performance.now() - begun))
    }
  }
  watch().catch(() => {
    // The browser, or the process to kill, has already exited.
  })
  return () => {
    isWatched = false
  }
}

/** Memory usage by process; processes that have exited are left out. */
export async function memoryOf(processIds: readonly number[]): Promise<{ id: number; bytes: number }[]> {
  if (process.platform === 'linux') return processIds.flatMap(readLinuxMemory)
  const isWindows = process.platform === 'win32'
  const { output } = isWindows
    ? await runProgram('tasklist', ['/fo', 'csv', '/nh'])
    : await runProgram('ps', ['-o', 'pid=,rss=', '-p', processIds.join()])
  // A line of `tasklist`, with the thousands separator of the country: "chrome.exe","4711","Console","1","98.304 K"
  const row = isWindows ? /^"[^"]*","(\d+)",.*,"([^"]*)"\s*$/gm : /^\s*(\d+)\s+(\d+)$/gm
  return [...output.matchAll(row)]
    .map(([, id, kilobytes = '']) => ({ id: Number(id), bytes: Number(kilobytes.replace(/\D/g, '')) * 1_024 }))
    .filter(({ id }) => processIds.includes(id))
}

/** Linux has it in a file. Starting a program for each check would slow down the core. */
function readLinuxMemory(id: number): { id: number; bytes: number }[] {
  try {
    const [, kilobytes] = /^VmRSS:\s+(\d+) kB$/m.exec(readFileSync(`/proc/${id}/status`, 'utf8')) ?? []
    return kilobytes === undefined ? [] : [{ id, bytes: Number(kilobytes) * 1_024 }]
  } catch {
    return []
  }
}
