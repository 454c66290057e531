import { readFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import type { DevTools } from './devtools'
import { runProgram } from './programs'

/** A page can make its browser take more than a gigabyte a second. */
const LOOK_MS = 150

/** Runs `end` as soon as one process of the browser takes more memory than that. Gives back the way to stop watching. */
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
        // A process in the middle of a drawing outlives its browser by seconds, and takes ever more.
        for (const { id } of greedy) process.kill(id, 'SIGKILL')
        return
      }
      // Some systems take their time to tell.
      await wait(Math.max(LOOK_MS, performance.now() - begun))
    }
  }
  watch().catch(() => {
    // The browser, or the process that was to end, has ended by itself.
  })
  return () => {
    isWatched = false
  }
}

/** What each of these processes takes; nothing for those that are gone. */
export async function memoryOf(processIds: readonly number[]): Promise<{ id: number; bytes: number }[]> {
  if (process.platform === 'linux') return processIds.flatMap(fromLinux)
  const isWindows = process.platform === 'win32'
  const { output } = isWindows
    ? await runProgram('tasklist', ['/fo', 'csv', '/nh'])
    : await runProgram('ps', ['-o', 'pid=,rss=', '-p', processIds.join()])
  // "chrome.exe","4711","Console","1","98.304 K", the thousands parted as that country does.
  const row = isWindows ? /^"[^"]*","(\d+)",.*,"([^"]*)"\s*$/gm : /^\s*(\d+)\s+(\d+)$/gm
  return [...output.matchAll(row)]
    .map(([, id, kilobytes = '']) => ({ id: Number(id), bytes: Number(kilobytes.replace(/\D/g, '')) * 1_024 }))
    .filter(({ id }) => processIds.includes(id))
}

/** Linux tells it at once, while starting a program at each look would keep the core from its other work. */
function fromLinux(id: number): { id: number; bytes: number }[] {
  try {
    const [, kilobytes] = /^VmRSS:\s+(\d+) kB$/m.exec(readFileSync(`/proc/${id}/status`, 'utf8')) ?? []
    return kilobytes === undefined ? [] : [{ id, bytes: Number(kilobytes) * 1_024 }]
  } catch {
    return []
  }
}
