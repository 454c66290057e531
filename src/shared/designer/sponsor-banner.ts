import { DesignError } from '../design-error'
import { isRecord, type JsonRecord, recordOr } from '../records'
import { inRange, isColor, isHttpsAddress, isOneOf, momentOf, unknownKeys } from './values'

const SPONSOR_KEYS = [
  'campaignId',
  'sponsor',
  'creative',
  'title',
  'subtitle',
  'cta',
  'textColor',
  'align',
  'height',
  'radius',
  'marginHorizontal',
  'marginVertical',
  'tag',
  'action',
  'startAt',
  'endAt',
  'pages',
  'frequency',
  'sectionStyle',
]
const CREATIVE_KEYS = ['type', 'uri', 'poster', 'colors', 'angle', 'backgroundColor']
const TAG_KEYS = ['text', 'position', 'color', 'backgroundColor']
const FREQ_KEYS = ['maxPerSession', 'maxPerDay', 'dismissible', 'dismissForHours']

const SPONSOR_TEXT_MAX = { campaignId: 80, sponsor: 60, title: 80, subtitle: 140, cta: 30 }
const SPONSOR_ALIGNS = ['left', 'center', 'right']
const SPONSOR_CREATIVE_TYPES = ['image', 'video', 'gradient']
const SPONSOR_TAG_POSITIONS = ['top-left', 'top-right', 'bottom-left', 'bottom-right']

/** What the store app clamps a sponsor banner's sizes to, and what it takes when there is none. */
const SPONSOR_RANGES = {
  height: { min: 60, max: 480, default: 160 },
  radius: { min: 0, max: 32, default: 12 },
  marginHorizontal: { min: 0, max: 32, default: 16 },
  marginVertical: { min: 0, max: 32, default: 8 },
}

/** The screens that a tap on the banner may open by name. */
export const SPONSOR_SCREENS = ['Cart', 'Wishlist', 'Search', 'Categories', 'MyOrders', 'Profile', 'AboutCompany']

/** The pages that a sponsor may target: never the checkout. */
export const SPONSOR_PAGES = [
  'home',
  'categories',
  'category',
  'search',
  'productDetails',
  'cart',
  'wishlist',
  'profile',
  'orders',
  'orderDetail',
  'login',
  'register',
  'aboutCompany',
  'custom',
]

export const TAG_OFF =
  'The "Sponsored" tag cannot be turned off: the app always shows it on a SponsorBanner, because paid placements must be labelled. Only its text (up to 20 characters, still saying it is an ad), position, color and backgroundColor can change.'

export const SPONSOR_VIA_TOOL =
  'A SponsorBanner is added with add_sponsor_banner (on a page, or in a page slot): it needs the sponsor\'s real name and creative from the merchant, and always shows the "Sponsored" tag.'

/**
 * Refuses what the store app would not draw as written, one fault at a time. `data` is the banner's whole data: the
 * defaults or the saved data with the change over them. A key that holds null is there, and null is no value for it.
 */
export function checkSponsorData(data: unknown): void {
  if (!isRecord(data)) throw new DesignError('SponsorBanner data must be an object.')
  const problem =
    textAndSizeProblem(data) ??
    creativeProblem(data) ??
    tagProblem(data.tag) ??
    actionProblem(data.action) ??
    scheduleProblem(data) ??
    frequencyProblem(data.frequency)
  if (problem !== null) throw new DesignError(problem)
}

/** What the store app will draw, in one line; for data that passed the check and names its sponsor. */
export function describeSponsor(data: JsonRecord): string {
  const creative = recordOr(data.creative)
  const tag = recordOr(data.tag)
  const type = String(creative.type ?? (creative.uri ? 'image' : 'gradient'))
  const schedule = [data.startAt && `from ${data.startAt}`, data.endAt && `until ${data.endAt}`]
    .filter(Boolean)
    .join(' ')
  const pages = Array.isArray(data.pages) ? `, only on ${data.pages.join(', ')}` : ''
  return (
    `${type === 'image' ? 'an' : 'a'} ${type} sponsor banner for ${data.sponsor}, tagged "${tag.text || 'Sponsored'} · ${data.sponsor}" ` +
    `(${tag.position ?? 'top-left'})${schedule && `, ${schedule}`}${pages}`
  )
}

type Problem = string | null

function textAndSizeProblem(data: JsonRecord): Problem {
  const keys = unknownKeys(data, [...SPONSOR_KEYS, 'textAnimation'])
  if (keys) return `SponsorBanner has no setting ${keys}. Settings: ${SPONSOR_KEYS.join(', ')}.`
  for (const [key, max] of Object.entries(SPONSOR_TEXT_MAX)) {
    if (data[key] !== undefined && !isTextUpTo(data[key], max)) {
      return `SponsorBanner.${key} must be text of 1 to ${max} characters.`
    }
  }
  if (data.textColor !== undefined && !isColor(data.textColor)) {
    return 'SponsorBanner.textColor is not a colour (the app also raises it to 4.5:1 contrast on the creative).'
  }
  if (data.align !== undefined && !isOneOf(data.align, SPONSOR_ALIGNS)) {
    return 'SponsorBanner.align must be one of left, center, right.'
  }
  for (const [key, { min: least, max: most }] of Object.entries(SPONSOR_RANGES)) {
    if (data[key] !== undefined && !inRange(data[key], least, most)) {
      return `SponsorBanner.${key} must be between ${least} and ${most}.`
    }
  }
  return null
}

function creativeProblem(data: JsonRecord): Problem {
  const creative = data.creative === undefined ? {} : data.creative
  if (!isRecord(creative)) {
    return 'SponsorBanner.creative must be { type: image|video|gradient, uri (https), poster, colors, angle, backgroundColor }.'
  }
  const keys = unknownKeys(creative, CREATIVE_KEYS)
  if (keys) return `SponsorBanner.creative has no setting ${keys} (type, uri, poster, colors, angle, backgroundColor).`
  const { uri, poster, colors, angle, backgroundColor } = creative
  if (creative.type !== undefined && !isOneOf(creative.type, SPONSOR_CREATIVE_TYPES)) {
    return 'SponsorBanner.creative.type must be one of image, video, gradient.'
  }
  const type = creative.type ?? (uri !== undefined ? 'image' : 'gradient')
  if (type !== 'gradient' && !isHttpsAddress(uri)) {
    return `SponsorBanner.creative.uri must be the sponsor's own ${type} at an https address (the app shows nothing but a plain gradient otherwise). Ask the merchant for the sponsor's creative; never make one up.`
  }
  if (type === 'gradient' && uri !== undefined) {
    return 'SponsorBanner.creative.uri is only for an image or video creative: set creative.type image or video.'
  }
  if (poster !== undefined && !isHttpsAddress(poster)) {
    return 'SponsorBanner.creative.poster must be an https image address.'
  }
  if (colors !== undefined && !(Array.isArray(colors) && inRange(colors.length, 2, 4) && colors.every(isColor))) {
    return 'SponsorBanner.creative.colors must be 2 to 4 colours.'
  }
  if (angle !== undefined && !inRange(angle, 0, 360)) return 'SponsorBanner.creative.angle must be between 0 and 360.'
  if (backgroundColor !== undefined && !isColor(backgroundColor)) {
    return 'SponsorBanner.creative.backgroundColor is not a colour.'
  }
  if (type === 'gradient' && data.title === undefined && data.subtitle === undefined) {
    return "A gradient SponsorBanner needs the sponsor's title or subtitle (the merchant's words), or use an image or video creative."
  }
  return null
}

function tagProblem(tag: unknown): Problem {
  if (tag === undefined) return null
  if (!isRecord(tag)) return TAG_OFF
  const keys = unknownKeys(tag, TAG_KEYS)
  if (keys) return `${TAG_OFF} (no setting ${keys})`
  if (tag.text !== undefined && !isTextUpTo(tag.text, 20)) {
    return 'SponsorBanner.tag.text must be 1 to 20 characters that still say it is an ad (Sponsored, Ad, Promoted, Partner…); leave it out for the app\'s own "Sponsored" in the app language.'
  }
  if (tag.position !== undefined && !isOneOf(tag.position, SPONSOR_TAG_POSITIONS)) {
    return 'SponsorBanner.tag.position must be one of top-left, top-right, bottom-left, bottom-right.'
  }
  for (const key of ['color', 'backgroundColor']) {
    if (tag[key] !== undefined && !isColor(tag[key])) return `SponsorBanner.tag.${key} is not a colour.`
  }
  return null
}

function actionProblem(action: unknown): Problem {
  if (action === undefined || action === null || isSponsorAction(action)) return null
  return `SponsorBanner.action must be { type: product|category, id } (an id from get_catalog), { type: screen, screen: ${SPONSOR_SCREENS.join('|')} } or { type: url, url: https://… } (the sponsor's own page).`
}

function isSponsorAction(action: unknown): boolean {
  if (!isRecord(action)) return false
  const { type, id, screen, url } = action
  if (type === 'product' || type === 'category') {
    return (typeof id === 'string' || typeof id === 'number') && String(id).trim() !== ''
  }
  if (type === 'screen') return isOneOf(screen, SPONSOR_SCREENS)
  return (type === 'url' || type === 'link') && isHttpsAddress(url)
}

function scheduleProblem({ startAt, endAt, pages }: JsonRecord): Problem {
  const start = momentOf(startAt)
  const end = momentOf(endAt)
  if (startAt !== undefined && start === null) {
    return 'SponsorBanner.startAt must be a date with a time zone, e.g. 2026-11-01T00:00:00+05:30.'
  }
  if (endAt !== undefined && end === null) {
    return 'SponsorBanner.endAt must be a date with a time zone, e.g. 2026-11-15T23:59:00+05:30.'
  }
  if (start !== null && end !== null && end <= start) return 'SponsorBanner.endAt must be after startAt.'
  if (pages === undefined) return null
  if (!Array.isArray(pages) || pages.length === 0) {
    return `SponsorBanner.pages must be a list of pages (leave it out for every page it is placed on): ${SPONSOR_PAGES.join(', ')}.`
  }
  const entries = pages.filter((page) => !isOneOf(page, SPONSOR_PAGES))
  if (entries.length === 0) return null
  const checkout = entries.includes('checkout') ? ' (checkout never shows a sponsor)' : ''
  return `SponsorBanner.pages has ${entries.join(', ')}, which a sponsor cannot target${checkout}. Pages: ${SPONSOR_PAGES.join(', ')}.`
}

function frequencyProblem(frequency: unknown): Problem {
  if (frequency === undefined) return null
  if (!isRecord(frequency)) {
    return 'SponsorBanner.frequency must be { maxPerSession 1-100, maxPerDay 1-1000, dismissible, dismissForHours 1-720 }.'
  }
  const keys = unknownKeys(frequency, FREQ_KEYS)
  if (keys) {
    return `SponsorBanner.frequency has no setting ${keys} (maxPerSession, maxPerDay, dismissible, dismissForHours).`
  }
  const { maxPerSession, maxPerDay, dismissible, dismissForHours } = frequency
  if (maxPerSession !== undefined && !inRange(maxPerSession, 1, 100)) {
    return 'SponsorBanner.frequency.maxPerSession must be between 1 and 100.'
  }
  if (maxPerDay !== undefined && !inRange(maxPerDay, 1, 1000)) {
    return 'SponsorBanner.frequency.maxPerDay must be between 1 and 1000.'
  }
  if (dismissible !== undefined && typeof dismissible !== 'boolean') {
    return 'SponsorBanner.frequency.dismissible must be true or false (true by default: the shopper can close it).'
  }
  if (dismissForHours !== undefined && !inRange(dismissForHours, 1, 720)) {
    return 'SponsorBanner.frequency.dismissForHours must be between 1 and 720.'
  }
  return null
}

function isTextUpTo(value: unknown, max: number): boolean {
  return typeof value === 'string' && inRange(value.trim().length, 1, max)
}
