import type { Session } from '../../src/shell/devtools'
import { buildCallScript, runScript } from '../../src/shell/pages'
import { encodePictures } from './in-phone'

/** WebCodecs need a secure context, which a `.localhost` page is. The request is answered below, not sent. */
const ADDRESS = 'http://encoder.localhost/'

/** Makes a browser page encode JPEG images as an H.264 stream. */
export async function openEncoder(page: Session) {
  /** Callbacks that get each chunk of the stream. */
  const writers = new Set<(piece: Buffer) => void>()
  let newest: string | null = null
  let isEncoding = false

  page.on('Fetch.requestPaused', ({ requestId }) => {
    page.send('Fetch.fulfillRequest', { requestId, responseCode: 200 }).catch(() => {})
  })
  await page.send('Fetch.enable', {})
  await page.send('Runtime.enable')
  await page.send('Runtime.addBinding', { name: 'encoded' })
  await page.send('Page.navigate', { url: ADDRESS })
  await runScript(page, buildCallScript(encodePictures))
  page.on('Runtime.bindingCalled', ({ payload }) => {
    const piece = Buffer.from(payload, 'base64')
    for (const write of writers) write(piece)
  })

  return {
    page,
    writers,
    begin: (size: { width: number; height: number }) => runScript(page, `begin(${JSON.stringify(size)})`),

    /**
     * While one image is being encoded, only the newest of those that arrive is kept: a busy computer would fall
     * further and further behind.
     */
    async encode(jpeg: string) {
      newest = jpeg
      if (isEncoding) return
      isEncoding = true
      while (newest !== null) {
        const expression = `draw('${newest}')`
        newest = null
        await page.send('Runtime.evaluate', { expression, awaitPromise: true }).catch(() => {})
      }
      isEncoding = false
    },
  }
}
