import type { Session } from '../../src/shell/devtools'
import { callText, runScript } from '../../src/shell/pages'
import { encodePictures } from './in-phone'

/** Codecs need a secure address, which this one is. It is never looked up. */
const ADDRESS = 'http://encoder.localhost/'

/** Lets a page of the browser make a film of the pictures that it is given. */
export async function openEncoder(page: Session) {
  /** They get each piece of the film. */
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
  await runScript(page, callText(encodePictures))
  page.on('Runtime.bindingCalled', ({ payload }) => {
    const piece = Buffer.from(payload, 'base64')
    for (const write of writers) write(piece)
  })

  return {
    page,
    writers,
    begin: (size: { width: number; height: number }) => runScript(page, `begin(${JSON.stringify(size)})`),

    /** While one picture is encoded, all but the newest are passed over: a busy computer would fall ever further behind. */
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
