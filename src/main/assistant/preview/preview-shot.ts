import { setTimeout as wait } from 'node:timers/promises'
import type { GuestView } from '../../../shell/desktop'
import { openPicture, scalePicture, toJpeg } from '../../files/pictures'
import { openWindows, scriptOf, shownPreview } from './preview-bridge'
import { shownDevice } from './shown-device'
import { isDrawn } from './store-app.in-page'

export interface PreviewPicture {
  data: Uint8Array
  mime: 'image/jpeg'
  width: number
  height: number
}

const MAX_HEIGHT = 1_200
const JPEG_QUALITY = 82

/** A page that never gets ready is captured as it is. */
const READY_TRIES = 30
const RETRY_MS = 500
const SETTLE_MS = 400

/** A picture of the phone that the merchant looks at, whatever shows on it. */
export async function capturePreview(storeId: string, { maxHeight = MAX_HEIGHT } = {}): Promise<PreviewPicture> {
  if (openWindows().length === 0) throw new Error('The app window is not open.')
  const preview = await shownPreview(storeId)
  const sources = preview
    ? [() => captureDrawn(preview)]
    : [async () => (await shownDevice('ios'))?.capture(), async () => (await shownDevice())?.capture()]
  for (const source of sources) {
    const bytes = await source().catch(() => undefined)
    const picture = bytes && (await openPicture(bytes))
    if (!picture) continue
    const fitting = scalePicture(picture, Math.min(1, maxHeight / picture.height), 'good')
    const { width, height } = fitting
    return { data: await toJpeg(fitting, JPEG_QUALITY), mime: 'image/jpeg', width, height }
  }
  throw new Error('The preview is not showing, so there is nothing to look at. Ask the merchant to open it.')
}

async function captureDrawn(preview: GuestView): Promise<Uint8Array> {
  for (let tries = 0; tries < READY_TRIES; tries++) {
    const ready = await preview.run(scriptOf(isDrawn), { timeoutMs: RETRY_MS }).catch(() => false)
    if (ready) break
    await wait(RETRY_MS)
  }
  await wait(SETTLE_MS)
  return preview.capture()
}
