import { DesignError } from '#shared/design-error'
import { isGradientColorList, isHttpsUrl, isOneOf } from '#shared/designer/values'
import { SPONSOR_BANNER_RULES, SPONSOR_CREATIVE_RULES } from '#shared/looks/sponsor-banner'
import { isRecord, type JsonRecord, listOrEmpty, recordOrEmpty } from '#shared/records'
import { BLOCK_PAGES } from '../../operations/theme-keys'
import {
  findValidationError,
  type ValidationMessage,
  type ValidationMessages,
  type ValidationState,
} from '../rules/check'
import { findScheduleProblem } from '../rules/schedule'
import { DROP_SCREENS, isValidTapAction } from '../rules/tap-action'

const PATH = 'SponsorBanner'

/**
 * Pages on which sponsor banners can be shown. `BLOCK_PAGES` already leaves out the checkout, which never shows
 * sponsors.
 */
export const SPONSOR_PAGES = BLOCK_PAGES.filter((page) => page !== 'contactUs')

/** The error for a change that would hide the "Sponsored" tag. */
export const TAG_OFF =
  'The "Sponsored" tag cannot be turned off: the app always shows it on a SponsorBanner, because paid placements must be labelled. Only its text (up to 20 characters, still saying it is an ad), position, color and backgroundColor can change.'

export const SPONSOR_VIA_TOOL =
  'A SponsorBanner is added with add_sponsor_banner (on a page, or in a page slot): it needs the sponsor\'s real name and creative from the merchant, and always shows the "Sponsored" tag.'

/**
 * Throws for a sponsor banner that the store app can't render as specified. `data` is complete: the defaults or the
 * saved data, with the change applied. Null doesn't count as a missing value: most settings reject it.
 */
export function checkSponsorData(data: unknown): void {
  if (!isRecord(data)) throw new DesignError(`${PATH} data must be an object.`)
  // The text animation, which every section can have, is checked separately.
  const { textAnimation, ...settings } = data
  const problemOf = (keys?: (keyof typeof SPONSOR_BANNER_RULES)[]) =>
    findValidationError(SPONSOR_BANNER_RULES, settings, PATH, { keys, messages: MESSAGES })
  // The order determines which problem is reported first. The call without keys checks all remaining settings.
  const problem =
    problemOf(['campaignId', 'sponsor', 'title', 'subtitle', 'cta', 'textColor']) ??
    problemOf(['align', 'height', 'radius', 'marginHorizontal', 'marginVertical']) ??
    creativeProblem(data) ??
    problemOf(['tag', 'action']) ??
    findScheduleProblem(data, PATH) ??
    problemOf()
  if (problem !== null) throw new DesignError(problem)
}

/** Describes a sponsor banner in one line. `data` must be valid and contain the sponsor's name. */
export function describeSponsor(data: JsonRecord): string {
  const creative = recordOrEmpty(data.creative)
  const tag = recordOrEmpty(data.tag)
  const type = String(creative.type ?? (creative.uri ? 'image' : 'gradient'))
  const tagText = tag.text || 'Sponsored'
  const position = tag.position ?? 'top-left'
  const schedule = [data.startAt && `from ${data.startAt}`, data.endAt && `until ${data.endAt}`]
    .filter(Boolean)
    .join(' ')
  const scheduleNote = schedule && `, ${schedule}`
  const pagesNote = Array.isArray(data.pages) ? `, only on ${data.pages.join(', ')}` : ''
  return `a ${type} sponsor banner for ${data.sponsor}, tagged "${tagText} · ${data.sponsor}" (${position})${scheduleNote}${pagesNote}`
}

const MESSAGES: ValidationMessages = {
  text: '{at} must be text of 1 to {max} characters.',
  settings: {
    'SponsorBanner.*': '{at} has no setting {names}. Settings: {keys}.',
    textColor: '{at} is not a colour (the app also raises it to 4.5:1 contrast on the creative).',
    'creative.*': '{at} has no setting {names} ({keys}).',
    poster: '{at} must be an https image address.',
    tag: TAG_OFF,
    'tag.*': `${TAG_OFF} (no setting {names})`,
    'tag.text': `{at} must be 1 to {max} characters that still say it is an ad (Sponsored, Ad, Promoted, Partner…); leave it out for the app's own "Sponsored" in the app language.`,
    frequency: '{at} must be { maxPerSession 1-100, maxPerDay 1-1000, dismissible, dismissForHours 1-720 }.',
    'frequency.*': '{at} has no setting {names} ({keys}).',
    dismissible: '{at} must be true or false (true by default: the shopper can close it).',
  },
  validators: { colors: checkColors, action: checkAction, pages: checkPages },
}

function creativeProblem({ creative = {}, title, subtitle }: JsonRecord): ValidationMessage {
  const path = `${PATH}.creative`
  if (!isRecord(creative)) {
    return `${path} must be { type: image|video|gradient, uri (https), poster, colors, angle, backgroundColor }.`
  }
  const { uri } = creative
  const type = creative.type ?? (uri === undefined ? 'gradient' : 'image')
  const problemOf = (keys?: (keyof typeof SPONSOR_CREATIVE_RULES)[]) =>
    findValidationError(SPONSOR_CREATIVE_RULES, creative, path, { keys, messages: MESSAGES })
  const unknownType = problemOf(['type'])
  if (unknownType !== null) return unknownType
  if (type !== 'gradient' && !isHttpsUrl(uri)) {
    return `${path}.uri must be the sponsor's own ${type} at an https address (the app shows nothing but a plain gradient otherwise). Ask the merchant for the sponsor's creative; never make one up.`
  }
  if (type === 'gradient' && uri !== undefined) {
    return `${path}.uri is only for an image or video creative: set creative.type image or video.`
  }
  const problem = problemOf()
  if (problem !== null) return problem
  const hasText = title !== undefined || subtitle !== undefined
  return type === 'gradient' && !hasText
    ? "A gradient SponsorBanner needs the sponsor's title or subtitle (the merchant's words), or use an image or video creative."
    : null
}

function checkColors(colors: unknown, path: string, { problems }: ValidationState): void {
  if (!isGradientColorList(colors)) problems.push(`${path} must be 2 to 4 colours.`)
}

function checkAction(action: unknown, path: string, { problems }: ValidationState): void {
  if (action === null || isValidTapAction(action, ['url', 'link'])) return
  problems.push(
    `${path} must be { type: product|category, id } (an id from get_catalog), { type: screen, screen: ${DROP_SCREENS.join('|')} } or { type: url, url: https://… } (the sponsor's own page).`,
  )
}

function checkPages(pages: unknown, path: string, { problems }: ValidationState): void {
  const pageList = SPONSOR_PAGES.join(', ')
  const unsupported = listOrEmpty(pages).filter((page) => !isOneOf(page, SPONSOR_PAGES))
  const checkoutNote = unsupported.includes('checkout') ? ' (checkout never shows a sponsor)' : ''
  if (listOrEmpty(pages).length === 0) {
    problems.push(`${path} must be a list of pages (leave it out for every page it is placed on): ${pageList}.`)
  } else if (unsupported.length > 0) {
    problems.push(
      `${path} has ${unsupported.join(', ')}, which a sponsor cannot target${checkoutNote}. Pages: ${pageList}.`,
    )
  }
}
