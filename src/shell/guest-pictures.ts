import type { PageBox } from './desktop'
import type { Session } from './devtools'
import { onFrame, runScript, within } from './pages'

const CAPTURE_MS = 10_000

/** What the window shows of a guest, in the guest's own size. */
export async function captureGuest(page: Session, backendNodeId: number): Promise<Uint8Array> {
  const box = await boxOf(page, backendNodeId)
  // A picture of a minimised window would come once it is back, and until then keep all others waiting.
  const isSeen = (await runScript(page, 'document.visibilityState')) === 'visible'
  if (!box || !isSeen) throw new Error('The preview is not showing.')
  await onFrame(page, backendNodeId, uncover)
  const shown = await captureWindow(page).finally(() => onFrame(page, backendNodeId, cover))
  return cutOut(shown, box, Number(await runScript(page, 'innerWidth')))
}

/** Where a guest is in the window; null while it does not show. */
export const boxOf = (page: Session, backendNodeId: number): Promise<PageBox | null> =>
  onFrame(page, backendNodeId, measure)

/** What shows of the window's page. */
export async function captureWindow(page: Pick<Session, 'send'>): Promise<Uint8Array> {
  const { data } = await within(
    page.send('Page.captureScreenshot', { format: 'png', optimizeForSpeed: true }),
    CAPTURE_MS,
  )
  return Buffer.from(data, 'base64')
}

/**
 * Only the page on top can be captured, so a guest's picture is cut out of it. The browser could do that too, but shows the
 * merchant nothing else of the window meanwhile.
 */
async function cutOut(shown: Uint8Array, box: PageBox, pageWidth: number): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp')
  const { width, height } = await sharp(shown).metadata()
  const pixels = width / pageWidth
  const [left, top] = [box.x, box.y].map((edge) => Math.max(0, Math.round(edge * pixels))) as [number, number]
  const [right, bottom] = [
    Math.min(width, Math.round((box.x + box.width) * pixels)),
    Math.min(height, Math.round((box.y + box.height) * pixels)),
  ]
  const part = { left, top, width: right - left, height: bottom - top }
  // A phone that is drawn smaller to fit the window gets its own size back, unless a fine screen shows more of it.
  const scale = Math.max(1, box.scale / pixels)
  const size = { width: Math.round(part.width * scale), height: Math.round(part.height * scale) }
  return sharp(shown)
    .extract(part)
    .resize({ ...size, fit: 'fill' })
    .png()
    .toBuffer()
}

function measure(this: HTMLIFrameElement): PageBox | null {
  const { x, y, width, height } = this.getBoundingClientRect()
  if (width === 0 || height === 0 || !this.checkVisibility({ visibilityProperty: true })) return null
  return { x, y, width, height, scale: this.offsetWidth / width }
}

/**
 * Takes away what the page draws over the frame, such as the light on a section that changes, or a card of the window
 * that lies over the phone. What is marked with `data-in-picture` stays. The rest is only clipped: what is hidden loses the
 * focus, and the merchant may be typing there.
 */
function uncover(this: HTMLIFrameElement): void {
  const frame = this.getBoundingClientRect()
  for (let inner: Element | null = this; inner; inner = inner.parentElement) {
    let over = inner.nextElementSibling as HTMLElement | null
    for (; over; over = over.nextElementSibling as HTMLElement | null) {
      const { left, right, top, bottom } = over.getBoundingClientRect()
      const covers = left < frame.right && right > frame.left && top < frame.bottom && bottom > frame.top
      if (covers && !('inPicture' in over.dataset)) over.style.clipPath = 'inset(50%)'
    }
  }
}

function cover(this: HTMLIFrameElement): void {
  for (let inner: Element | null = this; inner; inner = inner.parentElement) {
    let over = inner.nextElementSibling as HTMLElement | null
    for (; over; over = over.nextElementSibling as HTMLElement | null) over.style.removeProperty('clip-path')
  }
}
