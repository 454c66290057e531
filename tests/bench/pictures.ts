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

const DRAWINGS = 7
const FILM_SECONDS = 5

/** Measures the time to create all store screenshots, compared with the same number of plain captures. */
export async function measureStoreScreenshots({ app, folder }: Bench) {
  await app.run(`void tessly.screenshots.generate('${HARBOUR_ROAST}').then((answer) => { window.made = answer })`)
  const measured = await time(async () => {
    while (!(await app.run('window.made !== undefined'))) await wait(100)
  })
  const pictures = Number(await app.run('window.made.value.files.length'))
  const url = String(await app.run(`tessly.stores.previewUrl('${HARBOUR_ROAST}')`))
  const hidden = createHiddenPageManager(findBrowser(), join(folder, 'phones'))
  const captureMs = await time(async () => {
    for (const { view } of DEVICES) {
      const page = await hidden.open({ ...view, mobile: true, source: { url } })
      for (let count = 0; count < pictures / DEVICES.length; count += 1) await page.capture()
    }
  })
  await hidden.close()
  const row = createDifferenceRow(measured / 1_000, captureMs / 1_000, {
    baseline: `${pictures} plain screenshots`,
    limit: 3,
    unit: 's',
  })
  return { [`creating ${pictures} store screenshots`]: row }
}

/**
 * Measures the time to create a poster and a video banner. Each is compared with a page in the same browser that only
 * does the unavoidable part.
 */
export async function measureArtwork({ app, folder }: Bench) {
  const hidden = createHiddenPageManager(findBrowser(), join(folder, 'hidden'))
  setDesktop({ openHiddenPage: hidden.open } as Partial<DesktopShell> as DesktopShell)
  const { renderPoster } = await import('../../src/main/assistant/media/poster')
  const { renderVideoBanner } = await import('../../src/main/assistant/media/video-banner')
  const { checkVideoSpec, VIDEO_SIZE } = await import('../../src/main/assistant/media/video-spec')

  const response = await fetch(`${app.service.url}/pictures/coffee/banner/1.jpg`)
  const photo = { type: 'image/jpeg', mime: 'image/jpeg', data: new Uint8Array(await response.arrayBuffer()) }
  const address = toDataUrl(photo.data, photo.mime)
  const design = `<img src="${address}" style="width: 100%"><h1 style="position: absolute; top: 0">Fresh beans</h1>`
  const colors = { bg: '#1a1a2e', text: '#ffffff', accent: '#f59e0b' }
  const film = checkVideoSpec({ headline: 'Fresh beans', seconds: FILM_SECONDS, ...colors }, 3)
  const inPage = async (work: (page: HiddenPage) => Promise<unknown>) => {
    const files = { 'index.html': { type: 'text/html', data: design }, photo }
    const page = await hidden.open({ ...VIDEO_SIZE, source: { files } })
    await work(page)
    await page.close()
  }
  // The first page isn't measured, because it also starts the browser.
  await inPage((page) => page.capture())

  const posters: number[] = []
  const captures: number[] = []
  const films: number[] = []
  const encodings: number[] = []
  for (let count = 0; count < DRAWINGS; count += 1) {
    posters.push(await time(() => renderPoster('banner', design)))
    captures.push(await time(() => inPage((page) => page.capture())))
    films.push(await time(() => renderVideoBanner(film, [photo, photo, photo])))
    encodings.push(await time(() => inPage((page) => page.run(createEncoderScript(FILM_SECONDS * 30)))))
  }
  await hidden.close()
  const [poster, capture, video, encoding] = [median(posters), median(captures), median(films), median(encodings)]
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
function createEncoderScript(frames: number): string {
  return `(async () => {
    const photo = await createImageBitmap(await (await fetch('photo')).blob())
    const canvas = new OffscreenCanvas(1080, 540)
    const pen = canvas.getContext('2d')
    const encoder = new VideoEncoder({ output() {}, error(error) { throw error } })
    encoder.configure({ codec: 'avc1.640c1f', width: 1080, height: 540, bitrate: 2_200_000, latencyMode: 'realtime' })
    for (let index = 0; index < ${frames}; index += 1) {
      pen.drawImage(photo, -index / 4, 0, 1160, 580)
      const frame = new VideoFrame(canvas, { timestamp: (index * 1e6) / 30 })
      encoder.encode(frame)
      frame.close()
      while (encoder.encodeQueueSize > 4) await new Promise((resolve) => { encoder.ondequeue = resolve })
    }
    await encoder.flush()
  })()`
}
