import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { stringOrEmpty } from '#shared/records'
import type { HiddenPageFiles } from '../../../shell/desktop'
import { desktop } from '../../base/desktop'
import { programFolder } from '../../base/product'
import { MAX_VIDEO_BYTES } from '../../stores/design-uploads'
import { createPageScript } from '../preview/preview-bridge'
import { type EncodedVideo, encodeVideoBanner } from './video-banner.in-page'
import { VIDEO_SIZE, type VideoSpec } from './video-spec'

interface VideoBanner {
  data: Uint8Array
  mime: 'video/mp4'
  width: number
  height: number
  seconds: number
  /** A JPEG frame from the middle of the clip. */
  still: Uint8Array
}

const FRAMES_PER_SECOND = 30
/** Bitrates in bits per second, tried in order until the file is small enough. The first is enough for most clips. */
const BITRATES = [2_200_000, 1_500_000, 1_000_000, 700_000]
/** Time limit for encoding a clip at one bitrate, even on a slow computer without a graphics card. */
const ENCODE_TIMEOUT_MS = 120_000

const PAGE = `<!doctype html><meta charset="utf-8"><script type="module">window.encoder = import('./encoder.js')</script>`

/** Creates a silent, looping MP4 from photos and text, within the size limit for a store's video banner. */
export async function renderVideoBanner(
  spec: VideoSpec,
  photos: readonly { data: Uint8Array; mime: string }[],
  { signal }: { signal?: AbortSignal } = {},
): Promise<VideoBanner> {
  const files: HiddenPageFiles = {
    'index.html': { type: 'text/html; charset=utf-8', data: PAGE },
    'encoder.js': { type: 'text/javascript; charset=utf-8', data: await readFile(join(programFolder, 'encoder.js')) },
    ...Object.fromEntries(photos.map(({ data, mime }, index) => [`photo${index}`, { type: mime, data }])),
  }
  const page = await desktop().openHiddenPage({ ...VIDEO_SIZE, source: { files }, signal })
  try {
    for (const bitrate of BITRATES) {
      const names = photos.map((_, index) => `photo${index}`)
      const job = { spec, photos: names, ...VIDEO_SIZE, framesPerSecond: FRAMES_PER_SECOND, bitrate }
      const result = (await page.run(createPageScript(encodeVideoBanner, job), {
        timeoutMs: ENCODE_TIMEOUT_MS,
      })) as EncodedVideo
      const data = Buffer.from(stringOrEmpty(result.mp4), 'base64')
      if (data.length <= MAX_VIDEO_BYTES) {
        return {
          data,
          mime: 'video/mp4',
          ...VIDEO_SIZE,
          seconds: spec.seconds,
          still: Buffer.from(result.still, 'base64'),
        }
      }
    }
  } finally {
    await page.close()
  }
  throw new Error('The video is too large to upload even at low quality. Use fewer photos or a shorter clip.')
}
