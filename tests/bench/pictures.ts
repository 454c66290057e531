import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { HARBOUR_ROAST } from '../../demo/service/stores'
import { setDesktop } from '../../src/main/base/desktop'
import { toDataUrl } from '../../src/main/files/pictures'
import { DEVICES } from '../../src/main/screenshots/spec'
import { findBrowser } from '../../src/shell/browser'
import type { DesktopShell, HiddenPage } from '../../src/shell/desktop'
import { createHiddenPageManager } from '../../src/shell/hidden-pages'
import type { Bench } from './bench'
import { createDifferenceRow, createRatioRow, median, time } from './measure'

const ROUNDS = 7
const VIDEO_SECONDS = 5

/** Measures the time to create all store screenshots, compared with the same number of plain captures. */
export async function measureStoreScreenshots({ app, folder }: Bench) {
  await app.run(
    `void tessly.screenshots.generate('${HARBOUR_ROAST}').then((result) => { window.screenshots = result })`,
  )
  const measured = await time(async () => {
    while (!(await app.run('window.screenshots !== undefined'))) await wait(100)
  })
  const screenshotCount = Number(await app.run('window.screenshots.value.files.length'))
  const url = String(await app.run(`tessly.stores.previewUrl('${HARBOUR_ROAST}')`))
  const hiddenPages = createHiddenPageManager(findBrowser(), join(folder, 'phones'))
  const captureMs = await time(async () => {
    for (const { view } of DEVICES) {
      const page = await hiddenPages.open({ ...view, mobile: true, source: { url } })
      for (let count = 0; count < screenshotCount / DEVICES.length; count += 1) await page.capture()
    }
  })
  await hiddenPages.close()
  const row = createDifferenceRow(measured / 1_000, captureMs / 1_000, {
    baseline: `${screenshotCount} plain screenshots`,
    limit: 3,
    unit: 's',
  })
  return { [`creating ${screenshotCount} store screenshots`]: row }
}

/**
 * Measures the time to create a poster and a video banner. Each is compared with a page in the same browser that only
 * does the unavoidable part.
 */
export async function measureArtwork({ app, folder }: Bench) {
  const hiddenPages = createHiddenPageManager(findBrowser(), join(folder, 'hidden'))
  setDesktop({ openHiddenPage: hiddenPages.open } as Partial<DesktopShell> as DesktopShell)
  const { renderPoster } = await import('../../src/main/assistant/media/poster')
  const { renderVideoBanner } = await import('../../src/main/assistant/media/video-banner')
  const { checkVideoSpec, VIDEO_SIZE } = await import('../../src/main/assistant/media/video-spec')

  const response = await fetch(`${app.service.url}/pictures/coffee/banner/1.jpg`)
  const photo = { type: 'image/jpeg', mime: 'image/jpeg', data: new Uint8Array(await response.arrayBuffer()) }
  const photoUrl = toDataUrl(photo.data, photo.mime)
  const design = `<img src="${photoUrl}" style="width: 100%"><h1 style="position: absolute; top: 0">Fresh beans</h1>`
  const colors = { bg: '#1a1a2e', text: '#ffffff', accent: '#f59e0b' }
  const videoSpec = checkVideoSpec({ headline: 'Fresh beans', seconds: VIDEO_SECONDS, ...colors }, 3)
  const inPage = async (work: (page: HiddenPage) => Promise<unknown>) => {
    const files = { 'index.html': { type: 'text/html', data: design }, photo }
    const page = await hiddenPages.open({ ...VIDEO_SIZE, source: { files } })
    await work(page)
    await page.close()
  }
  // The first page isn't measured, because it also starts the browser.
  await inPage((page) => page.capture())

  const posterTimes: number[] = []
  const captureTimes: number[] = []
  const videoTimes: number[] = []
  const encodingTimes: number[] = []
  for (let count = 0; count < ROUNDS; count += 1) {
    posterTimes.push(await time(() => renderPoster('banner', design)))
    captureTimes.push(await time(() => inPage((page) => page.capture())))
    videoTimes.push(await time(() => renderVideoBanner(videoSpec, [photo, photo, photo])))
    encodingTimes.push(await time(() => inPage((page) => page.run(createEncoderScript(VIDEO_SECONDS * 30)))))
  }
  await hiddenPages.close()
  const [poster, capture, video, encoding] = [
    median(posterTimes),
    median(captureTimes),
    median(videoTimes),
    median(encodingTimes),
  ]
  return {
    'creating a poster': createDifferenceRow(poster, capture, { baseline: 'a plain screenshot', limit: 250 }),
    'creating a 5-second video banner': createRatioRow(
      `${video} ms`,
      `${encoding} ms, only encoding`,
      video / encoding,
      1.3,
    ),
  }
}

/** Returns a script that only encodes a video of a moving photo, without drawing text or writing a file. */
function createEncoderScript(frameCount: number): string {
  return `(async () => {
    const photo = await createImageBitmap(await (await fetch('photo')).blob())
    const canvas = new OffscreenCanvas(1080, 540)
    const context = canvas.getContext('2d')
    const encoder = new VideoEncoder({ output() {}, error(error) { throw error } })
    encoder.configure({ codec: 'avc1.640c1f', width: 1080, height: 540, bitrate: 2_200_000, latencyMode: 'realtime' })
    for (let index = 0; index < ${frameCount}; index += 1) {
      context.drawImage(photo, -index / 4, 0, 1160, 580)
      const frame = new VideoFrame(canvas, { timestamp: (index * 1e6) / 30 })
      encoder.encode(frame)
      frame.close()
      while (encoder.encodeQueueSize > 4) await new Promise((resolve) => { encoder.ondequeue = resolve })
    }
    await encoder.flush()
  })()`
}
