import { formatHexColor } from '#shared/colors'
import { isHttpsUrl } from '#shared/designer/values'
import { filterRecords, isRecord, type JsonRecord, listOrEmpty, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import type { BannerPalette, Swatch } from '#theme/looks/bars/banner-theme'
import { getHueDistance, rgbToHsl } from '#theme/looks/rules/colors'
import { homeBlocks } from '#theme/operations/places'
import { decodePicture, scalePicture, toRgbaBytes } from '../../files/pictures'
import { readBodyBytes, requestPublicUrl } from '../../files/safe-fetch'

const BANNER_TYPES = ['BannerCarousel', 'MultiBanner', 'ImageBanner']
const MAX_BYTES = 8_000_000
const TIME_LIMIT_MS = 20_000
/** The palette is read from a scaled copy of at most this size. The height limit is for extremely narrow images. */
const COPY_WIDTH = 160
const COPY_MAX_HEIGHT = 1_600

/** Returns the URL of the first banner image on the home page, preferring carousels; null if there is none. */
export function findBannerUrl(theme: StoreTheme): string | null {
  const blocks = filterRecords(homeBlocks(theme))
  const banners = BANNER_TYPES.flatMap((type) => blocks.filter((block) => block.type === type))
  return banners.flatMap(({ data }) => getImageUrls(recordOrEmpty(data))).find(isHttpsUrl) ?? null
}

/** Downloads a banner image and returns its main colours. Rejects with a message for the assistant. */
export async function paletteFromUrl(url: string): Promise<BannerPalette> {
  if (!isHttpsUrl(url)) throw new Error('The banner picture must be an https address.')
  const response = await requestPublicUrl(url, { isPicture: true, timeLimitMs: TIME_LIMIT_MS })
  if (!response.ok) throw new Error(`Could not download the banner picture (${response.status}).`)
  const bytes = await readBodyBytes(response, MAX_BYTES)
  if (!bytes) throw new Error('The banner picture is too large to read.')
  const picture = await decodePicture(bytes)
  if (!picture) throw new Error('Could not read the banner picture (only PNG and JPEG are supported).')
  const scale = Math.min(COPY_WIDTH / picture.width, COPY_MAX_HEIGHT / picture.height)
  const palette = paletteFromPixels(await toRgbaBytes(scalePicture(picture, scale, 'good')))
  if (!palette) {
    throw new Error('The banner picture has no usable colour (it is all black, white or transparent).')
  }
  return palette
}

/** Pixels of nearly the same colour: how many there are, and the sum of each colour channel. */
interface Bucket {
  count: number
  red: number
  green: number
  blue: number
}

interface Shade extends Swatch {
  count: number
  hue: number
  score: number
}

/**
 * Returns the main colours of RGBA pixels, or of BGRA pixels with `bgra`; null if all are transparent. A vivid subject
 * counts more than a large grey or white background.
 */
export function paletteFromPixels(pixels: Uint8Array, bgra = false): BannerPalette | null {
  const shades = groupPixels(pixels, bgra)
    .map(toShade)
    .sort((a, b) => b.score - a.score)
  const [dominant] = shades
  if (!dominant) return null
  const accent = shades.find(({ hue, s }) => s > 0.2 && getHueDistance(hue, dominant.hue) >= 35) ?? dominant
  const minPixels = (pixels.length / 4) * 0.002
  const vivid = shades
    .filter(({ s, l, count }) => s >= 0.45 && l > 0.25 && l < 0.85 && count >= minPixels)
    .sort((a, b) => b.s - a.s)
  const leading = [...shades.slice(0, 8), ...vivid.slice(0, 6)]
  // A vivid shade can be in both lists.
  const isFirst = ({ color }: Shade, index: number) => leading.findIndex((shade) => shade.color === color) === index
  return {
    dominant: dominant.color,
    accent: accent.color,
    swatches: leading.filter(isFirst).map(({ color, s, l }) => ({ color, s: rounded(s), l: rounded(l) })),
  }
}

function getImageUrls(data: JsonRecord): unknown[] {
  const items = [...listOrEmpty(data.images), ...listOrEmpty(data.banners)].map((item) =>
    isRecord(item) ? item.src || item.image || item.url : item,
  )
  return [...items, data.src, data.image, data.imageUrl, data.url]
}

function groupPixels(pixels: Uint8Array, bgra: boolean): Bucket[] {
  const buckets = new Map<number, Bucket>()
  for (let offset = 0; offset + 3 < pixels.length; offset += 4) {
    const [first = 0, green = 0, third = 0, alpha = 0] = pixels.subarray(offset, offset + 4)
    const [red, blue] = bgra ? [third, first] : [first, third]
    if (alpha < 128) continue
    // Group colours by the first 4 bits of each channel.
    const key = ((red >> 4) << 8) | ((green >> 4) << 4) | (blue >> 4)
    const bucket = buckets.get(key) ?? { count: 0, red: 0, green: 0, blue: 0 }
    buckets.set(key, bucket)
    bucket.count += 1
    bucket.red += red
    bucket.green += green
    bucket.blue += blue
  }
  return [...buckets.values()]
}

function toShade({ count, ...sums }: Bucket): Shade {
  const mean = { red: sums.red / count, green: sums.green / count, blue: sums.blue / count }
  const { hue, saturation: s, lightness: l } = rgbToHsl(mean)
  // Near-black and near-white pixels say little about an image, so they count less.
  const weight = l > 0.1 && l < 0.92 ? 1 : 0.25
  const color = formatHexColor(Object.values(mean))
  return { color, s, l, count, hue, score: count * (0.15 + s) * weight }
}

const rounded = (value: number) => Math.round(value * 100) / 100
