import { filterRecords } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { FERN_AND_LOOM } from '../../demo/service/stores'
import { createLargeTheme, EXAMPLE_DESIGN_CHANGES } from '../support/design-changes'
import type { Bench } from './bench'
import { createDifferenceRow, createRatioRow, measureSync, median, time } from './measure'

const ROUNDS = 21
const MAX_BLOCKS = 40
/** Manual changes are saved after this delay, in which the preview already shows them. */
const SAVE_DELAY_MS = 400

/** Finds the slowest function that changes a design, using a design of 500 KB with 200 sections. */
export async function measureDesignFunctions(bench: Bench) {
  const { read, path } = createServiceClient(bench, FERN_AND_LOOM)
  const theme = createLargeTheme((await read(`${path}/theme`)).theme)
  const json = JSON.stringify(theme)
  const medianTime = (work: () => unknown) => median(Array.from({ length: ROUNDS }, () => measureSync(work)))
  const [slowest] = Object.entries(EXAMPLE_DESIGN_CHANGES)
    .map(([name, change]) => ({ name, ms: medianTime(() => change(theme)) }))
    .toSorted((a, b) => b.ms - a.ms)
  const measured = `${slowest?.ms.toFixed(1)} ms, ${slowest?.name}`
  const baseline = `${medianTime(() => JSON.parse(json)).toFixed(1)} ms, parsing the design`
  return { 'slowest function that changes a design': { measured, baseline, result: measured, goal: 'at most 12 ms' } }
}

/**
 * Measures the time to save a manual change to a large design, compared with the same requests sent directly to the
 * service.
 */
export async function measureDesignChange(bench: Bench) {
  const { app } = bench
  const { read, save, path } = createServiceClient(bench, FERN_AND_LOOM)
  await saveLargeDesign(bench, FERN_AND_LOOM)
  const appTimes: number[] = []
  const baselineTimes: number[] = []
  for (let count = 0; count < ROUNDS; count += 1) {
    const colors = { primary: count % 2 ? '#336699' : '#996633' }
    const change = JSON.stringify({ kind: 'setColors', colors })
    // A change is complete when the window receives its event. The response comes later, because it contains the whole
    // design.
    const duration = await app.run(`new Promise((done) => {
      const start = performance.now()
      const stop = tessly.assistant.onEvent((event) => {
        if (event.phase !== 'applied') return
        stop()
        done(performance.now() - start)
      })
      tessly.design.apply('${FERN_AND_LOOM}', ${change}).then((result) => result.ok || done(result.error))
    })`)
    if (typeof duration !== 'number') throw new Error(String(duration))
    appTimes.push(duration - SAVE_DELAY_MS)
    baselineTimes.push(
      await time(async () => {
        await read(`${path}/designer/lock`)
        await save(await read(`${path}/theme`))
      }),
    )
  }
  return {
    'saving a design change': createDifferenceRow(median(appTimes), median(baselineTimes), {
      baseline: 'the service by itself',
      limit: 12,
    }),
  }
}

/** Measures the longest frame while the merchant types in the Designer and the text is saved. */
export async function measureTyping(bench: Bench) {
  const { app, baseline } = bench
  await saveLargeDesign(bench, String(await app.run("localStorage.getItem('tsl_ai_store')")))
  // Turn off animations: without a graphics card, the animated light over the phone would dominate the result.
  await app.reduceMotion()
  await app.click('Designer')
  await app.click('All Categories')
  const window = await baseline.openWindow()
  await window.run("document.body.append(document.createElement('input'))")
  await window.run("document.querySelector('input').focus()")
  const appTimes: number[] = []
  const baselineTimes: number[] = []
  for (let count = 0; count < ROUNDS; count += 1) {
    await app.type('Title', ' ')
    appTimes.push(Number(await app.run(createLongestFrameScript())))
    baselineTimes.push(Number(await window.run(createLongestFrameScript())))
  }
  await window.close()
  const [measured, baselineMs] = [Math.round(median(appTimes)), Math.round(median(baselineTimes))]
  const baselineText = `${baselineMs} ms, an empty page`
  return { 'longest frame while typing': createRatioRow(`${measured} ms`, baselineText, measured / baselineMs, 1.2) }
}

/** Returns a script that types a word, waits until the Designer has saved it, and returns the longest frame. */
function createLongestFrameScript(): string {
  return `(async () => {
    let longest = 0
    let last = 0
    let frame = requestAnimationFrame(function next(now) {
      if (last > 0) longest = Math.max(longest, now - last)
      last = now
      frame = requestAnimationFrame(next)
    })
    for (const letter of 'Fresh ') {
      document.execCommand('insertText', false, letter)
      await new Promise((resolve) => setTimeout(resolve, letter === ' ' ? 1_200 : 80))
    }
    cancelAnimationFrame(frame)
    return longest
  })()`
}

/** Saves a design of 500 KB with the maximum number of sections for a store. */
async function saveLargeDesign(bench: Bench, storeId: string): Promise<void> {
  const { read, save, path } = createServiceClient(bench, storeId)
  const { theme } = await read(`${path}/theme`)
  const copy = Object.fromEntries(Array.from({ length: 5_000 }, (_, index) => [`text${index}`, 'Words '.repeat(14)]))
  const home = theme.screens?.home ?? {}
  const currentBlocks = filterRecords(home.blocks)
  const blocks = Array.from({ length: MAX_BLOCKS }, (_, index) => {
    return currentBlocks[index] ?? { ...currentBlocks[index % currentBlocks.length], id: `section-${index}` }
  })
  const screens = { ...theme.screens, home: { ...home, blocks } } as StoreTheme['screens']
  await save({ theme: { ...theme, screens, design: { ...theme.design, copy } } })
}

/** Returns functions that send the merchant's requests directly to the service. */
function createServiceClient({ app, headers }: Bench, storeId: string) {
  const path = `${app.service.url}/api/stores/${storeId}`
  const request = async (url: string, options?: RequestInit) => {
    const response = await fetch(url, { headers, ...options })
    if (!response.ok) throw new Error(`The service answered ${response.status}.`)
    return (await response.json()) as { theme: StoreTheme }
  }
  return {
    path,
    read: (url: string) => request(url),
    save: (design: { theme: StoreTheme }) => request(`${path}/theme`, { method: 'PUT', body: JSON.stringify(design) }),
  }
}
