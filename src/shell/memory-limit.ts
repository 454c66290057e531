import { readFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import type { DevTools } from './devtools'
import { runProgram } from './programs'

/** Interval of the memory checks. It is short because a page can use up more than a gigabyte per second. */
const CHECK_INTERVAL_MS = 150

/**
 * Calls `killBrowser` as soon as a process of the browser uses more than `maxBytes`. Returns a function that stops the
 * checks.
 */
export function limitBrowserMemory({ browser }: DevTools, maxBytes: number, killBrowser: () => void): () => void {
  let isWatched = true
  async function watch(): Promise<void> {
    while (isWatched) {
      const startedAt = performance.now()
      const { processInfo } = await browser.send('SystemInfo.getProcessInfo')
      const usages = await getMemoryUsage(processInfo.map(({ id }) => id))
      const overLimit = usages.filter(({ bytes }) => bytes > maxBytes)
      if (overLimit.length > 0) {
        killBrowser()
        // Kill the process too: while it is rendering, it outlives its browser by seconds, and uses ever more memory.
        for (const { id } of overLimit) process.kill(id, 'SIGKILL')
        return
      }
      // Pause for at least as long as the check took, since reading the memory usage is slow on some systems.
      await wait(Math.max(CHECK_INTERVAL_MS, performance.now() - startedAt))
    }
  }
  watch().catch(() => {
    // Ignore the error: the browser, or the process to kill, has already exited.
  })
  return () => {
    isWatched = false
  }
}

/** Returns the memory usage of each process. Processes that have exited are left out. */
export async function getMemoryUsage(processIds: readonly number[]): Promise<{ id: number; bytes: number }[]> {
  if (process.platform === 'linux') return processIds.flatMap(readLinuxMemory)
  const isWindows = process.platform === 'win32'
  const { output } = isWindows
    ? await runProgram('tasklist', ['/fo', 'csv', '/nh'])
    : await runProgram('ps', ['-o', 'pid=,rss=', '-p', processIds.join()])
  // A line of `tasklist` output, with the locale's thousands separator: "chrome.exe","4711","Console","1","98.304 K"
  const rowPattern = isWindows ? /^"[^"]*","(\d+)",.*,"([^"]*)"\s*$/gm : /^\s*(\d+)\s+(\d+)$/gm
  return [...output.matchAll(rowPattern)]
    .map(([, id, kilobytes = '']) => ({ id: Number(id), bytes: Number(kilobytes.replace(/\D/g, '')) * 1_024 }))
    .filter(({ id }) => processIds.includes(id))
}

/** Reads the memory usage from `/proc`, since starting a program for each check would slow down the core. */
function readLinuxMemory(id: number): { id: number; bytes: number }[] {
  try {
    const [, kilobytes] = /^VmRSS:\s+(\d+) kB$/m.exec(readFileSync(`/proc/${id}/status`, 'utf8')) ?? []
    return kilobytes === undefined ? [] : [{ id, bytes: Number(kilobytes) * 1_024 }]
  } catch {
    return []
  }
}
