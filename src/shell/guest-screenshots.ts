import type { GuestViewBounds } from './desktop'
import type { DevToolsSession } from './devtools'
import { callWithIframe, runScript, within } from './pages'

const CAPTURE_TIMEOUT_MS = 10_000

/** Takes a PNG screenshot of the visible part of a guest view, at its original size. Rejects while it is hidden. */
export async function captureGuestView(page: DevToolsSession, backendNodeId: number): Promise<Uint8Array> {
  const bounds = await getGuestViewBounds(page, backendNodeId)
  // Skip a minimised window: its screenshot would only be taken once it is restored, and block all others until then.
  const isVisible = (await runScript(page, 'document.visibilityState')) === 'visible'
  if (!bounds || !isVisible) throw new Error('The preview is not showing.')
  await callWithIframe(page, backendNodeId, hideOverlays)
  const screenshot = await captureWindow(page).finally(() => callWithIframe(page, backendNodeId, restoreOverlays))
  return cropToGuest(screenshot, bounds, Number(await runScript(page, 'innerWidth')))
}

/** Resolves to the position and size of a guest view in the window, or to null while it is hidden. */
export const getGuestViewBounds = (page: DevToolsSession, backendNodeId: number): Promise<GuestViewBounds | null> =>
  callWithIframe(page, backendNodeId, getFrameBounds)

/** Takes a PNG screenshot of the visible part of the window's page. */
export async function captureWindow(page: Pick<DevToolsSession, 'send'>): Promise<Uint8Array> {
  const { data } = await within(
    page.send('Page.captureScreenshot', { format: 'png', optimizeForSpeed: true }),
    CAPTURE_TIMEOUT_MS,
  )
  return Buffer.from(data, 'base64')
}

/**
 * Crops the window's screenshot to a guest view, since only the top-level page can be captured. The browser could crop
 * too, but would show the merchant nothing but the cropped area in the meantime.
 */
async function cropToGuest(screenshot: Uint8Array, bounds: GuestViewBounds, pageWidth: number): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp')
  const { width, height } = await sharp(screenshot).metadata()
  /** Screenshot pixels per CSS pixel. */
  const pixelRatio = width / pageWidth
  const left = Math.max(0, Math.round(bounds.x * pixelRatio))
  const top = Math.max(0, Math.round(bounds.y * pixelRatio))
  const right = Math.min(width, Math.round((bounds.x + bounds.width) * pixelRatio))
  const bottom = Math.min(height, Math.round((bounds.y + bounds.height) * pixelRatio))
  const cropArea = { left, top, width: right - left, height: bottom - top }
  // Scale a shrunken phone, whose `scale` is above 1, back up to its original size, unless a high-resolution screen
  // already provides more pixels.
  const scale = Math.max(1, bounds.scale / pixelRatio)
  const size = { width: Math.round(cropArea.width * scale), height: Math.round(cropArea.height * scale) }
  return sharp(screenshot)
    .extract(cropArea)
    .resize({ ...size, fit: 'fill' })
    .png()
    .toBuffer()
}

function getFrameBounds(this: HTMLIFrameElement): GuestViewBounds | null {
  const { x, y, width, height } = this.getBoundingClientRect()
  if (width === 0 || height === 0 || !this.checkVisibility({ visibilityProperty: true })) return null
  return { x, y, width, height, scale: this.offsetWidth / width }
}

/**
 * Temporarily hides everything that the page draws over the iframe, such as the highlight of a changed section or a
 * card on top of the phone. Elements with `data-in-picture` stay visible. The others are clipped, because hiding an
 * element would remove the focus, and the merchant may be typing in it.
 */
function hideOverlays(this: HTMLIFrameElement): void {
  const frame = this.getBoundingClientRect()
  // Overlays are later siblings of the iframe, or of an element that contains it.
  for (let element: Element | null = this; element; element = element.parentElement) {
    let overlay = element.nextElementSibling as HTMLElement | null
    for (; overlay; overlay = overlay.nextElementSibling as HTMLElement | null) {
      const { left, right, top, bottom } = overlay.getBoundingClientRect()
      const overlaps = left < frame.right && right > frame.left && top < frame.bottom && bottom > frame.top
      if (overlaps && !('inPicture' in overlay.dataset)) overlay.style.clipPath = 'inset(50%)'
    }
  }
}

function restoreOverlays(this: HTMLIFrameElement): void {
  for (let element: Element | null = this; element; element = element.parentElement) {
    let overlay = element.nextElementSibling as HTMLElement | null
    for (; overlay; overlay = overlay.nextElementSibling as HTMLElement | null)
      overlay.style.removeProperty('clip-path')
  }
}
