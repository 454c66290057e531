import type { DevToolsSession } from '../../src/shell/devtools'
import { buildCallScript, runScript } from '../../src/shell/pages'
import { defineVideoEncoder } from './in-phone'

/** WebCodecs require a secure context, such as a `.localhost` page. No server is needed: see `openVideoEncoder`. */
const ENCODER_URL = 'http://encoder.localhost/'

/** Sets up a browser page that encodes JPEG images as an H.264 stream. */
export async function openVideoEncoder(page: DevToolsSession) {
  /** Callbacks that receive each chunk of the stream. */
  const writers = new Set<(chunk: Buffer) => void>()
  let waitingJpeg: string | null = null
  let isEncoding = false

  // Intercepts the request for the encoder's URL, and responds with an empty page.
  page.on('Fetch.requestPaused', ({ requestId }) => {
    page.send('Fetch.fulfillRequest', { requestId, responseCode: 200 }).catch(() => {})
  })
  await page.send('Fetch.enable', {})
  await page.send('Runtime.enable')
  await page.send('Runtime.addBinding', { name: 'encoded' })
  await page.send('Page.navigate', { url: ENCODER_URL })
  await runScript(page, buildCallScript(defineVideoEncoder))
  page.on('Runtime.bindingCalled', ({ payload }) => {
    const chunk = Buffer.from(payload, 'base64')
    for (const write of writers) write(chunk)
  })

  return {
    page,
    writers,
    begin: (size: { width: number; height: number }) => runScript(page, `begin(${JSON.stringify(size)})`),

    /**
     * Encodes an image as the next frame. If the encoder is busy, only the newest waiting image is kept. Otherwise, the
     * stream would fall further and further behind on a busy computer.
     */
    async encode(jpeg: string) {
      waitingJpeg = jpeg
      if (isEncoding) return
      isEncoding = true
      while (waitingJpeg !== null) {
        const expression = `draw('${waitingJpeg}')`
        waitingJpeg = null
        await page.send('Runtime.evaluate', { expression, awaitPromise: true }).catch(() => {})
      }
      isEncoding = false
    },
  }
}
