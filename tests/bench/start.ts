import { execFileSync, spawn } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { gzipSync } from 'node:zlib'
import type { Bench } from './bench'
import { createDifferenceRow, createRatioRow, median, time, waitUntilPainted } from './measure'

const STARTS = 11
const REQUESTS = 200
const ROUNDS = 21
const IDLE_MS = 5_000

/** Measures the time from the start to a usable window, compared with an empty browser window. */
export async function start({ app, baseline }: Bench) {
  const appTimes: number[] = []
  const baselineTimes: number[] = []
  // The first start isn't measured, because the browser creates its profile. The application's own browser already has
  // one.
  await (await baseline.openWindow()).close()
  for (let count = 0; count < STARTS; count += 1) {
    await app.closeWindow()
    appTimes.push(await time(() => app.restart().then(() => waitUntilPainted(app.run, 'Welcome back'))))
    const window = baseline.openWindow()
    baselineTimes.push(await time(() => window))
    await (await window).close()
  }
  const [measured, baselineMs] = [median(appTimes), median(baselineTimes)]
  return {
    'start-up until the window is usable': createRatioRow(
      `${measured} ms`,
      `${baselineMs} ms, an empty window`,
      measured / baselineMs,
      1.2,
    ),
  }
}

/** Measures the response time of the core, compared with a WebSocket that only echoes messages. */
export async function request({ app, baseline }: Bench) {
  const window = await baseline.openWindow()
  await window.run(`new Promise((resolve) => {
    const socket = new WebSocket('ws://' + location.host)
    socket.onopen = resolve
    window.echo = () => new Promise((resolve) => { socket.onmessage = resolve; socket.send('x'.repeat(80)) })
  })`)
  const appTimes: number[] = []
  const baselineTimes: number[] = []
  // Alternate between both, so that other load on this computer affects them equally.
  for (let count = 0; count < ROUNDS; count += 1) {
    appTimes.push(Number(await app.run(createAverageScript('tessly.emulator.installStatus().catch(() => 0)'))))
    baselineTimes.push(Number(await window.run(createAverageScript('echo()'))))
  }
  await window.close()
  const [measured, baselineMs] = [median(appTimes), median(baselineTimes)]
  const times = [measured, baselineMs].map((ms) => `${ms.toFixed(3)} ms`)
  return {
    'request and response': createRatioRow(times[0], `${times[1]}, a plain WebSocket`, measured / baselineMs, 1.3),
  }
}

/** Returns a script that measures the average duration of a request, in milliseconds. */
function createAverageScript(request: string): string {
  return `(async () => {
    const start = performance.now()
    for (let count = 0; count < ${REQUESTS}; count += 1) await ${request}
    return (performance.now() - start) / ${REQUESTS}
  })()`
}

export async function measureMemory({ app }: Bench) {
  const empty = spawn(process.execPath, ['-e', 'setInterval(() => {}, 1e6)'])
  await wait(IDLE_MS)
  const [appMemory, emptyMemory] = [app.processId(), Number(empty.pid)].map(residentMegabytes) as [number, number]
  empty.kill()
  return {
    'memory of the idle core': createDifferenceRow(appMemory, emptyMemory, {
      baseline: 'an empty Node.js process',
      limit: 40,
      unit: 'MB',
    }),
  }
}

function residentMegabytes(processId: number): number {
  return Math.round(Number(execFileSync('ps', ['-o', 'rss=', '-p', String(processId)])) / 1_000)
}

export function measureFirstScript() {
  const page = readFileSync('out/renderer/index.html', 'utf8')
  const scripts = [...page.matchAll(/(?:src|modulepreload"[^>]*href)="\/([^"]+\.js)"/g)].map(([, path = '']) => path)
  const bytes = scripts.reduce((sum, path) => sum + gzipSync(readFileSync(join('out/renderer', path))).length, 0)
  const measured = `${Math.round(bytes / 1_000)} KB`
  return { 'initial scripts, compressed': { measured, baseline: '', result: measured, goal: 'at most 150 KB' } }
}
