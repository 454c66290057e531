import { contrast, parseColor } from '#shared/colors'
import { DesignError } from '#shared/design-error'
import { inRange, isColor, isHttpsAddress, isOneOf, isWordsUpTo, momentOf, unknownKeys } from '#shared/designer/values'
import { isRecord, type JsonRecord, recordOr } from '#shared/records'
import { BLOCK_PAGES } from '../../operations/theme-keys'
import { colorProblem, firstProblem, oneOfProblem, type Problem, rangeProblem } from '../rules/problems'

const PATH = 'SponsorBanner'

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
const FREQUENCY_KEYS = ['maxPerSession', 'maxPerDay', 'dismissible', 'dismissForHours']

const TEXT_MAX = { campaignId: 80, sponsor: 60, title: 80, subtitle: 140, cta: 30 }
const TAG_POSITIONS = ['top-left', 'top-right', 'bottom-left', 'bottom-right']

/** The screens that a tap on the banner may open by name. */
export const SPONSOR_SCREENS = ['Cart', 'Wishlist', 'Search', 'Categories', 'MyOrders', 'Profile', 'AboutCompany']

/** The pages that a sponsor may target: never the checkout. */
export const SPONSOR_PAGES = BLOCK_PAGES.filter((page) => page !== 'contactUs')

export const TAG_OFF =
  'The "Sponsored" tag cannot be turned off: the app always shows it on a SponsorBanner, because paid placements must be labelled. Only its text (up to 20 characters, still saying it is an ad), position, color and backgroundColor can change.'

export const SPONSOR_VIA_TOOL =
  'A SponsorBanner is added with add_sponsor_banner (on a page, or in a page slot): it needs the sponsor\'s real name and creative from the merchant, and always shows the "Sponsored" tag.'

/**
 * Refuses what the store app would not draw as written, one fault at a time. `data` is the banner's whole data: the
 * defaults or the saved data with the change over them. A key that holds null is there, and null is no value for it.
 */
export function checkSponsorData(data: unknown): void {
  if (!isRecord(data)) throw new DesignError(`${PATH} data must be an object.`)
  const problem =
    lookProblem(data) ??
    creativeProblem(data) ??
    tagProblem(data.tag) ??
    actionProblem(data.action) ??
    scheduleProblem(data) ??
    pagesProblem(data.pages) ??
    frequencyProblem(data.frequency) ??
    unseenTagProblem(recordOr(data.tag))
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

function lookProblem(data: JsonRecord): Problem {
  const keys = unknownKeys(data, [...SPONSOR_KEYS, 'textAnimation'])
  if (keys) return `${PATH} has no setting ${keys}. Settings: ${SPONSOR_KEYS.join(', ')}.`
  const badText = Object.entries(TEXT_MAX).find(([key, max]) => data[key] !== undefined && !isWordsUpTo(data[key], max))
  if (badText) return `${PATH}.${badText[0]} must be text of 1 to ${badText[1]} characters.`
  if (data.textColor !== undefined && !isColor(data.textColor)) {
    return `${PATH}.textColor is not a colour (the app also raises it to 4.5:1 contrast on the creative).`
  }
  return (
    oneOfProblem(data, 'align', ['left', 'center', 'right'], PATH) ??
    rangeProblem(data, 'height', 60, 480, PATH) ??
    firstProblem(['radius', 'marginHorizontal', 'marginVertical'], (key) => rangeProblem(data, key, 0, 32, PATH))
  )
}

function creativeProblem({ creative = {}, title, subtitle }: JsonRecord): Problem {
  const path = `${PATH}.creative`
  if (!isRecord(creative)) {
    return `${path} must be { type: image|video|gradient, uri (https), poster, colors, angle, backgroundColor }.`
  }
  const keys = unknownKeys(creative, CREATIVE_KEYS)
  if (keys) return `${path} has no setting ${keys} (${CREATIVE_KEYS.join(', ')}).`
  const unknownType = oneOfProblem(creative, 'type', ['image', 'video', 'gradient'], path)
  if (unknownType) return unknownType
  const { uri, poster, colors } = creative
  const type = creative.type ?? (uri !== undefined ? 'image' : 'gradient')
  if (type !== 'gradient' && !isHttpsAddress(uri)) {
    return `${path}.uri must be the sponsor's own ${type} at an https address (the app shows nothing but a plain gradient otherwise). Ask the merchant for the sponsor's creative; never make one up.`
  }
  if (type === 'gradient' && uri !== undefined) {
    return `${path}.uri is only for an image or video creative: set creative.type image or video.`
  }
  if (poster !== undefined && !isHttpsAddress(poster)) return `${path}.poster must be an https image address.`
  if (colors !== undefined && !(Array.isArray(colors) && inRange(colors.length, 2, 4) && colors.every(isColor))) {
    return `${path}.colors must be 2 to 4 colours.`
  }
  const hasWords = title !== undefined || subtitle !== undefined
  return (
    rangeProblem(creative, 'angle', 0, 360, path) ??
    colorProblem(creative, 'backgroundColor', path) ??
    (type !== 'gradient' || hasWords
      ? null
      : "A gradient SponsorBanner needs the sponsor's title or subtitle (the merchant's words), or use an image or video creative.")
  )
}

function tagProblem(tag: unknown): Problem {
  if (tag === undefined) return null
  if (!isRecord(tag)) return TAG_OFF
  const keys = unknownKeys(tag, TAG_KEYS)
  if (keys) return `${TAG_OFF} (no setting ${keys})`
  const path = `${PATH}.tag`
  if (tag.text !== undefined && !isWordsUpTo(tag.text, 20)) {
    return `${path}.text must be 1 to 20 characters that still say it is an ad (Sponsored, Ad, Promoted, Partner…); leave it out for the app's own "Sponsored" in the app language.`
  }
  return (
    oneOfProblem(tag, 'position', TAG_POSITIONS, path) ??
    firstProblem(['color', 'backgroundColor'], (key) => colorProblem(tag, key, path))
  )
}

/** What the store app draws the tag with, where nothing else is said. */
const USUAL_TAG = { color: '#ffffff', backgroundColor: 'rgba(0,0,0,0.55)' }

/** A paid placement has to say so, in colours in which shoppers see it. */
function unseenTagProblem(tag: JsonRecord): Problem {
  const { color, backgroundColor } = { ...USUAL_TAG, ...tag }
  const isSeen = [color, backgroundColor].every((one) => (parseColor(one)?.alpha ?? 0) >= 0.5)
  if (isSeen && (contrast(color, backgroundColor) ?? 0) >= 3) return null
  return `The "Sponsored" tag would not be seen with ${color} on ${backgroundColor}: paid placements must be labelled. Give SponsorBanner.tag.color and tag.backgroundColor as two solid colours that read on each other (3 to 1), or leave both out.`
}

function actionProblem(action: unknown): Problem {
  if (action === undefined || action === null || isSponsorAction(action)) return null
  return `${PATH}.action must be { type: product|category, id } (an id from get_catalog), { type: screen, screen: ${SPONSOR_SCREENS.join('|')} } or { type: url, url: https://… } (the sponsor's own page).`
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

function scheduleProblem({ startAt, endAt }: JsonRecord): Problem {
  const start = momentOf(startAt)
  const end = momentOf(endAt)
  if (startAt !== undefined && start === null) {
    return `${PATH}.startAt must be a date with a time zone, e.g. 2026-11-01T00:00:00+05:30.`
  }
  if (endAt !== undefined && end === null) {
    return `${PATH}.endAt must be a date with a time zone, e.g. 2026-11-15T23:59:00+05:30.`
  }
  return start !== null && end !== null && end <= start ? `${PATH}.endAt must be after startAt.` : null
}

function pagesProblem(pages: unknown): Problem {
  if (pages === undefined) return null
  const known = SPONSOR_PAGES.join(', ')
  if (!Array.isArray(pages) || pages.length === 0) {
    return `${PATH}.pages must be a list of pages (leave it out for every page it is placed on): ${known}.`
  }
  const others = pages.filter((page) => !isOneOf(page, SPONSOR_PAGES))
  if (others.length === 0) return null
  const checkout = others.includes('checkout') ? ' (checkout never shows a sponsor)' : ''
  return `${PATH}.pages has ${others.join(', ')}, which a sponsor cannot target${checkout}. Pages: ${known}.`
}

function frequencyProblem(frequency: unknown): Problem {
  if (frequency === undefined) return null
  const path = `${PATH}.frequency`
  if (!isRecord(frequency)) {
    return `${path} must be { maxPerSession 1-100, maxPerDay 1-1000, dismissible, dismissForHours 1-720 }.`
  }
  const keys = unknownKeys(frequency, FREQUENCY_KEYS)
  if (keys) return `${path} has no setting ${keys} (${FREQUENCY_KEYS.join(', ')}).`
  const { dismissible } = frequency
  return (
    rangeProblem(frequency, 'maxPerSession', 1, 100, path) ??
    rangeProblem(frequency, 'maxPerDay', 1, 1000, path) ??
    (dismissible === undefined || typeof dismissible === 'boolean'
      ? null
      : `${path}.dismissible must be true or false (true by default: the shopper can close it).`) ??
    rangeProblem(frequency, 'dismissForHours', 1, 720, path)
  )
}
