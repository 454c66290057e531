import { setTimeout as wait } from 'node:timers/promises'
import { desktop } from '../../base/desktop'
import { decodePicture, toJpeg } from '../../files/pictures'
import { checkPosterHtml, isTransparentKind, type PosterKind, type PosterSize, posterSize } from './poster-spec'

interface PosterPicture extends PosterSize {
  data: Uint8Array
  mime: 'image/png' | 'image/jpeg'
}

/** The size limit for uploads to a store's media library, in bytes. */
const MAX_UPLOAD = 4_800_000
const JPEG_QUALITIES = [92, 85, 75, 65]

/** Time limits for a design that never finishes loading, or is too complex to render. */
const LOAD_TIMEOUT_MS = 10_000
const CAPTURE_TIMEOUT_MS = 10_000
/** Wait after the page has loaded, until its embedded images are decoded. */
const SETTLE_MS = 250
/**
 * Memory limit for rendering: far more than a poster needs. Without it, layers of blurred glass or a huge compressed
 * image could use all memory.
 */
const MAX_MEMORY_BYTES = 1_000_000_000
/** Matches the errors of a page that has exceeded one of these limits. */
const LIMIT_EXCEEDED = /^The (?:page did not respond|page is closed|browser has exited)\./

/** Renders a design to an image that can be uploaded. The page runs no scripts and makes no network requests. */
export async function renderPoster(
  kind: PosterKind,
  html: string,
  width?: number,
  height?: number,
  { signal }: { signal?: AbortSignal } = {},
): Promise<PosterPicture> {
  const size = posterSize(kind, width, height)
  const transparent = isTransparentKind(kind)
  const pageHtml = checkPosterHtml(html, size.width, size.height, { transparent })
  const png = await capturePage(pageHtml, size, { transparent, signal }).catch((error: Error): never => {
    signal?.throwIfAborted()
    if (!LIMIT_EXCEEDED.test(error.message)) throw error
    throw new Error(
      'The poster takes too much time or memory to draw. Use fewer filters, layers of blurred glass and large pictures.',
    )
  })
  if (png.length <= MAX_UPLOAD) return { data: png, mime: 'image/png', ...size }
  if (transparent) {
    throw new Error(
      'The transparent artwork is too detailed to upload as PNG. Use fewer gradients and filters, or a smaller size.',
    )
  }
  const picture = await decodePicture(png)
  if (!picture) throw new Error('The poster could not be drawn.')
  for (const quality of JPEG_QUALITIES) {
    const data = await toJpeg(picture, quality)
    if (data.length <= MAX_UPLOAD) return { data, mime: 'image/jpeg', ...size }
  }
  throw new Error('The poster is too detailed to upload. Use fewer gradients and shapes.')
}

async function capturePage(
  pageHtml: string,
  size: PosterSize,
  { transparent, signal }: { transparent: boolean; signal?: AbortSignal },
): Promise<Uint8Array> {
  const files = { 'index.html': { type: 'text/html; charset=utf-8', data: pageHtml } }
  const page = await desktop().openHiddenPage({
    ...size,
    source: { files },
    scripts: false,
    transparent,
    loadTimeoutMs: LOAD_TIMEOUT_MS,
    maxMemoryBytes: MAX_MEMORY_BYTES,
    signal,
  })
  try {
    await wait(SETTLE_MS, undefined, { signal })
    return await page.capture({ timeoutMs: CAPTURE_TIMEOUT_MS })
  } finally {
    await page.close()
  }
}
