import { DesignError } from '#shared/design-error'
import { clamp } from '#shared/designer/values'
import { toComparableText } from '#shared/records'
import { findEmoji } from '#theme/looks/rules/emoji'

/** In pixels, with the same aspect ratio as the banner carousel. */
export const VIDEO_SIZE = { width: 1080, height: 540 }

const MAX_LENGTHS = { headline: 40, subtitle: 70 }
const COLORS = ['bg', 'text', 'accent'] as const
const [MIN_SECONDS, DEFAULT_SECONDS, MAX_SECONDS] = [3, 6, 10]
/** The maximum number of the shop's own photos in a video or poster. */
export const MAX_SHOP_PHOTOS = 4

interface VideoRequest {
  headline?: string
  subtitle?: string
  bg?: string
  text?: string
  accent?: string
  seconds?: number
  style?: string
}

export interface VideoSpec {
  headline: string
  subtitle: string
  colors: Record<(typeof COLORS)[number], string>
  seconds: number
  /** The side on which the photos are shown. The text is on the opposite side. */
  style: 'photo-right' | 'photo-left'
}

/** Validates a request for a video banner and adds the defaults. Throws if the video can't be created. */
export function checkVideoSpec(request: VideoRequest, photoCount: number): VideoSpec {
  const [headline, subtitle] = [toSingleLine(request.headline), toSingleLine(request.subtitle)]
  if (!headline) throw new DesignError("The video needs a headline (the merchant's own words).")
  const texts = Object.entries({ headline, subtitle }) as [keyof typeof MAX_LENGTHS, string][]
  for (const [name, { length }] of texts) {
    const maxLength = MAX_LENGTHS[name]
    if (length > maxLength)
      throw new DesignError(`The ${name} is ${length} characters; keep it to ${maxLength} or fewer.`)
  }
  for (const [name, text] of texts) {
    const emoji = findEmoji(text)
    if (emoji) throw new DesignError(`The ${name} has an emoji (${emoji}); use words only.`)
  }
  const [bg, text, accent] = COLORS.map((name) => {
    const color = request[name] ?? ''
    if (!/^#[\da-f]{6}$/i.test(color)) throw new DesignError(`${name} must be a colour like #1a1a2e.`)
    return color
  }) as [string, string, string]
  if (photoCount < 1 || photoCount > MAX_SHOP_PHOTOS)
    throw new DesignError("Give 1 to 4 photos of the shop's own products.")
  const seconds = Number.isFinite(request.seconds) ? Math.round(request.seconds as number) : DEFAULT_SECONDS
  return {
    headline,
    subtitle,
    colors: { bg, text, accent },
    seconds: clamp(seconds, MIN_SECONDS, MAX_SECONDS),
    style: request.style === 'photo-left' ? 'photo-left' : 'photo-right',
  }
}

const toSingleLine = (text: unknown) => toComparableText(text).replace(/\s+/g, ' ').trim()
