import { clamp, isFiniteNumber } from '#shared/designer/values'
import { findEmoji } from '#theme/looks/rules/emoji'

/**
 * The kinds of images that the assistant can draw, with their default size in pixels. Icons and hero artwork are
 * transparent, since they are placed on top of other content.
 */
const KINDS = {
  banner: { width: 1080, height: 540, isTransparent: false, hasComposition: true },
  background: { width: 1080, height: 1920, isTransparent: false, hasComposition: false },
  poster: { width: 1080, height: 1350, isTransparent: false, hasComposition: true },
  icon: { width: 512, height: 512, isTransparent: true, hasComposition: false },
  hero: { width: 1080, height: 600, isTransparent: true, hasComposition: true },
} as const

export type PosterKind = keyof typeof KINDS
export const POSTER_KINDS = Object.keys(KINDS) as [PosterKind, ...PosterKind[]]

const MIN_SIDE = 480
const MIN_ICON_SIDE = 128
const MAX_SIDE = 2160
const MAX_HTML = 4_000_000

export interface PosterSize {
  width: number
  height: number
}

/** Returns the size to render: the requested one or the default, within the limits for rendering and uploads. */
export function posterSize(kind: PosterKind, width?: number, height?: number): PosterSize {
  const minSide = kind === 'icon' ? MIN_ICON_SIDE : MIN_SIDE
  const clampSide = (requested: number | undefined, defaultSide: number) =>
    clamp(Math.round(isFiniteNumber(requested) ? requested : defaultSide), minSide, MAX_SIDE)
  return { width: clampSide(width, KINDS[kind].width), height: clampSide(height, KINDS[kind].height) }
}

export const isTransparentKind = (kind: PosterKind): boolean => KINDS[kind].isTransparent

/** Whether the assistant has to choose a composition for this kind of image. */
export const needsComposition = (kind: PosterKind): boolean => KINDS[kind].hasComposition

/** Matches an allowed URL after `url(` or `src=`: an embedded image, or an id within the design. */
const ALLOWED_URL = String.raw`\s*(?:["']\s*)?(?:data:image\/|#)`

/**
 * Patterns that a design must not contain, with a name for the error. They also apply to its visible text. Each pattern
 * runs in linear time, so that no design can block the core.
 */
const REFUSED: readonly (readonly [RegExp, string])[] = [
  [/<\s*script\b/i, '<script>'],
  // An attribute can also follow a slash or the closing quote of another attribute.
  [/[\s/"']on[a-z]+\s*=/i, 'event handlers such as onclick'],
  [/javascript\s*:/i, 'javascript: links'],
  [
    /<\s*(?:iframe|object|embed|link|base|form|input|button|textarea|select|frame|frameset|applet|audio|video|source|track|canvas)\b/i,
    'that element',
  ],
  [/<\s*meta\b/i, '<meta>'],
  [/<\s*foreignObject\b/i, '<foreignObject>'],
  [/@import\b/i, '@import'],
  [/\bhttps?\s*:/i, 'web addresses (use only inline shapes, gradients and data: images)'],
  [/(?:^|[^a-z])\/\/[a-z\d.-]+\.[a-z]{2}/i, 'web addresses'],
  [
    new RegExp(String.raw`\b(?:url\s*\((?!${ALLOWED_URL})|image-set\s*\((?!\s*url\b|${ALLOWED_URL}))`, 'i'),
    'url() other than data: images or #ids',
  ],
  [
    new RegExp(String.raw`\b(?:src|srcset|href|xlink:href|poster|data)\s*=(?!${ALLOWED_URL})`, 'i'),
    'src or href other than data: images or #ids',
  ],
]

/**
 * Matches XML namespaces, which copied SVG code often declares. They are URLs, but load nothing. Their path can't contain
 * spaces or brackets, which could hide other attributes or tags from the check.
 */
const NAMESPACES =
  /\sxmlns(?::[a-z]+)?\s*=\s*(?:"https?:\/\/www\.w3\.org\/[\w./#-]*"|'https?:\/\/www\.w3\.org\/[\w./#-]*')/gi

/**
 * Matches the "=" padding of base64 data. Letters followed by "=" can look like an HTML attribute, so a rejected design
 * is checked again without the padding. Browsers don't need it.
 */
const BASE64_PADDING = /(;base64,[a-z\d+/]+)=+/gi

/** Returns a page that only contains the design. Throws if the design could run scripts or load anything. */
export function checkPosterHtml(
  html: unknown,
  width: number,
  height: number,
  { transparent = false }: { transparent?: boolean } = {},
): string {
  let design = typeof html === 'string' ? html.trim() : ''
  if (design === '') throw new Error('The poster design is empty.')
  if (design.length > MAX_HTML) {
    const kilobytes = Math.round(design.length / 1000)
    throw new Error(
      `The poster design is ${kilobytes} kB, over 4 MB: embed product photos as small JPEG thumbnails (about 300 px, under 120 kB each, at most 12) and draw the rest with shapes and gradients.`,
    )
  }
  if (findForbiddenContent(design)) design = design.replace(BASE64_PADDING, '$1')
  const forbiddenName = findForbiddenContent(design)
  if (forbiddenName) {
    throw new Error(
      `${forbiddenName} is not allowed in a poster. Use only inline HTML, SVG, CSS gradients and system fonts.`,
    )
  }
  const emoji = findEmoji(design)
  if (emoji) {
    throw new Error(
      `Emoji (${emoji}) are not allowed in a poster: draw the motif as SVG (layered shapes, gradients, a glow filter) instead. See the poster-design skill recipes.`,
    )
  }
  const canvasStyle = `margin: 0; padding: 0; width: ${width}px; height: ${height}px; overflow: hidden; background: ${transparent ? 'transparent' : '#fff'}`
  return `<!doctype html><html><head><meta charset="utf-8"><style>* { box-sizing: border-box } html, body { ${canvasStyle} }</style></head><body>${design}</body></html>`
}

/** Returns the name of the first forbidden content in a design. */
function findForbiddenContent(design: string): string | undefined {
  // Only ignore the namespaces here, and keep them in the page: without them, SVG images in data URLs aren't drawn.
  const checkedText = design.replace(NAMESPACES, '')
  return REFUSED.find(([pattern]) => pattern.test(checkedText))?.[1]
}

const PHOTO_DATA_URL = /^data:image\/(?:png|jpeg|webp);base64,[a-z\d+/=]+$/i

/** Replaces `{{photo1}}`, `{{photo2}}` and so on with the data URLs of the shop's photos. */
export function substitutePhotos(html: string, dataUris: readonly string[]): string {
  return html.replace(/\{\{\s*photo(\d)\s*\}\}/g, (_, digit: string) => {
    const dataUri = dataUris[Number(digit) - 1]
    if (dataUri === undefined) {
      throw new Error(
        `{{photo${digit}}} has no photo: pass photos (https urls of the shop's own pictures) in the same order, at most 4.`,
      )
    }
    if (!PHOTO_DATA_URL.test(dataUri)) throw new Error('A photo could not be embedded.')
    return dataUri
  })
}
