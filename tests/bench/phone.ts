import { setTimeout as wait } from 'node:timers/promises'
import { FERN_AND_LOOM, HARBOUR_ROAST } from '../../demo/service/stores'
import type { Bench } from './bench'
import { createRatioRow, median, time, waitUntilPainted } from './measure'

const STORE_CHANGE_COUNT = 5
const DESIGN_CHANGE_COUNT = 20

const STORES = [
  { name: 'Fern & Loom', id: FERN_AND_LOOM, text: 'Just arrived' },
  { name: 'Harbour Roast', id: HARBOUR_ROAST, text: 'Fresh beans' },
] as const

/** A function for the window's page. It waits until the store's app in the preview shows a text. */
const PHONE_SHOWS = `async (text) => {
  const getText = async () => tesslyGuests.run(document.querySelector('iframe').name, 'document.body.innerText')
  while (!String(await getText().catch(() => '')).includes(text)) await new Promise(requestAnimationFrame)
}`

/** Measures the time until the preview shows another store's app, compared with a window that only opens that app. */
export async function measureStoreChange({ app, baseline }: Bench) {
  const appTimes: number[] = []
  const baselineTimes: number[] = []
  const window = await baseline.openWindow()
  let [currentStore, nextStore]: (typeof STORES)[number][] = [...STORES]
  for (let count = 0; count < STORE_CHANGE_COUNT && currentStore && nextStore; count += 1) {
    await app.click(currentStore.name)
    await app.sees(nextStore.name)
    const duration = await app.run(`(async () => {
      const option = [...document.querySelectorAll('[role=option], [role=menuitemradio], [role=menuitem]')]
        .find(({ textContent }) => textContent.includes('${nextStore.name}'))
      const start = performance.now()
      option.click()
      await (${PHONE_SHOWS})('${nextStore.text}')
      return performance.now() - start
    })()`)
    appTimes.push(Number(duration))
    const { id, text } = nextStore
    const url = String(await app.run(`tessly.stores.previewUrl('${id}')`))
    baselineTimes.push(
      await time(async () => {
        await window.page.send('Page.navigate', { url })
        await waitUntilPainted(window.run, text)
      }),
    )
    ;[currentStore, nextStore] = [nextStore, currentStore]
  }
  await window.close()
  const [measured, baselineMs] = [Math.round(median(appTimes)), median(baselineTimes)]
  const baselineText = `${baselineMs} ms, the store's app by itself`
  return {
    'switching stores in the preview': createRatioRow(`${measured} ms`, baselineText, measured / baselineMs, 1.3),
  }
}

/** Measures the time until the preview shows a saved change, compared with the polling interval of the store's app. */
export async function measurePreviewUpdate({ app }: Bench) {
  const times: number[] = []
  for (let count = 0; count < DESIGN_CHANGE_COUNT; count += 1) {
    // Save at different points of the app's polling interval, as merchants would.
    await wait(count * 100)
    const duration = await app.run(`(async () => {
      const storeId = localStorage.getItem('tsl_ai_store')
      const { value } = await tessly.design.get(storeId)
      const { id } = value.blocks.find(({ type }) => type === 'CategoryCarousel')
      const saved = new Promise((resolve) => {
        const stop = tessly.assistant.onEvent((event) => {
          if (event.phase !== 'applied') return
          stop()
          resolve(performance.now())
        })
      })
      tessly.design.apply(storeId, { kind: 'updateBlock', blockId: id, patch: { title: 'Change no. ${count}.' } })
      const start = await saved
      await (${PHONE_SHOWS})('Change no. ${count}.')
      return performance.now() - start
    })()`)
    times.push(Number(duration))
  }
  const previewUrl = await app.run("tessly.stores.previewUrl(localStorage.getItem('tsl_ai_store'))")
  const intervalMs = Number(new URL(String(previewUrl)).searchParams.get('livePollMs'))
  const measured = Math.round(median(times))
  const baseline = `${intervalMs} ms, polling interval`
  return {
    'showing a saved change in the preview': createRatioRow(`${measured} ms`, baseline, measured / intervalMs, 0.05),
  }
}
