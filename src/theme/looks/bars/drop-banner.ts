import { DesignError } from '#shared/design-error'
import { isGradientColorList, isInRange, isOneOf } from '#shared/designer/values'
import { MAX_OFFER_TEXT_LENGTHS, OFFER_BANNER_RULES, OFFER_ICON_RULES } from '#shared/looks/offer-banner'
import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import {
  findValidationError,
  type ValidationMessage,
  type ValidationMessages,
  type ValidationState,
} from '../rules/check'
import { DROP_SCREENS, isValidTapAction } from '../rules/tap-action'
import { design, done, ensureRecord } from '../writer'

const PATH = 'header.dropBanner'

const MIN_REPEAT_MS = 15_000

/** Replaces the offer banner of the home page. Null or a disabled banner removes it. */
export function setDropBanner(theme: StoreTheme, banner: JsonRecord | null): DesignResult {
  const next = design(theme)
  const label = 'Offer drop banner'
  if (banner === null || (isRecord(banner) && banner.enabled === false)) {
    if (isRecord(next.design.header)) delete next.design.header.dropBanner
    return done(next, label, 'Turned off the offer drop banner', 'header')
  }
  checkDropBanner(banner)
  ensureRecord(next.design, 'header').dropBanner = { ...banner, text: String(banner.text).trim() }
  return done(next, label, 'Set the offer drop banner on the home page', 'header')
}

/** Throws if the store app can't render the banner as specified. */
export function checkDropBanner(banner: unknown): asserts banner is JsonRecord {
  const problem = dropBannerProblem(banner)
  if (problem !== null) throw new DesignError(problem)
}

/** The names of all settings, in the order of error messages: `gradient` comes after the colour that it replaces. */
const DROP_KEYS = Object.keys(OFFER_BANNER_RULES)
  .filter((key) => key !== 'gradient')
  .flatMap((key) => (key === 'backgroundColor' ? [key, 'gradient'] : [key]))

const MESSAGES: ValidationMessages = {
  settings: {
    'dropBanner.*': `{at} has no setting {names}. Settings: ${DROP_KEYS.join(', ')}.`,
    enabled: '{at} must be true or false (false turns it off).',
    visibleMs: '{at} must be between {min} and {max} ms.',
    delayMs: '{at} must be between {min} and {max} ms.',
    'marquee.speed': '{at} must be {values} or {min} to {max} px per second.',
    speed: '{at} (how fast it opens and closes) must be {values} or {min} to {max} ms.',
    marquee: '{at} must be true, false or { speed }.',
    'marquee.*': '{at} must be true, false or { speed }.',
    'icon.*': '{at} has no setting {names} ({keys}).',
    shadow: '{at} must be true, false or { color, opacity 0-1, radius 0-24 }.',
  },
  validators: { gradient: checkGradient, action: checkAction },
}

function dropBannerProblem(banner: unknown): ValidationMessage {
  if (!isRecord(banner)) return `${PATH} must be an object { text, ... }, or null to remove it.`
  // `text` and `icon` are validated separately.
  const { text, icon, ...settings } = banner
  const problemOf = (keys?: (keyof typeof OFFER_BANNER_RULES)[]) =>
    findValidationError(OFFER_BANNER_RULES, settings, PATH, { keys, messages: MESSAGES })
  // The order determines which problem is reported first. The last call checks all remaining settings.
  return (
    problemOf(['enabled']) ??
    textProblem(banner) ??
    problemOf(['visibleMs', 'delayMs']) ??
    pauseProblem(banner.repeatEveryMs) ??
    problemOf(['speed', 'marquee', 'backgroundColor', 'textColor', 'gradient']) ??
    problemOf(['fontSize', 'letterSpacing', 'height', 'paddingX', 'edgeHeight', 'fontWeight']) ??
    iconProblem(icon) ??
    problemOf()
  )
}

function textProblem({ enabled, text, marquee }: JsonRecord): ValidationMessage {
  if (enabled === false) return null
  const scrolls = marquee === true || isRecord(marquee)
  const max = scrolls ? MAX_OFFER_TEXT_LENGTHS.marquee : MAX_OFFER_TEXT_LENGTHS.still
  if (typeof text === 'string' && text.trim() !== '' && text.length <= max) return null
  const marqueeNote = scrolls ? '' : ` (${MAX_OFFER_TEXT_LENGTHS.marquee} with marquee)`
  return `${PATH}.text must be the merchant's own words, 1 to ${max} characters${marqueeNote}. Never invent an offer.`
}

function pauseProblem(pauseMs: unknown): ValidationMessage {
  const { max } = OFFER_BANNER_RULES.repeatEveryMs
  if (pauseMs === undefined || pauseMs === 0 || isInRange(pauseMs, MIN_REPEAT_MS, max)) return null
  return `${PATH}.repeatEveryMs must be 0 (once per app session) or between ${MIN_REPEAT_MS} and ${max} ms.`
}

function checkGradient(gradient: unknown, path: string, { problems }: ValidationState): void {
  const { colors, direction } = recordOrEmpty(gradient)
  if (!isGradientColorList(colors)) {
    problems.push(`${path} must be { colors: 2 to 4 colours, direction: horizontal|vertical }.`)
  } else if (direction !== undefined && !isOneOf(direction, ['horizontal', 'vertical'])) {
    problems.push(`${path}.direction must be horizontal or vertical.`)
  }
}

function iconProblem(icon: unknown): ValidationMessage {
  if (icon === undefined) return null
  const settings = recordOrEmpty(typeof icon === 'string' ? { name: icon } : icon)
  const { name, animation } = OFFER_ICON_RULES
  if (isOneOf(settings.name, name.values))
    return findValidationError(OFFER_ICON_RULES, settings, `${PATH}.icon`, { messages: MESSAGES })
  return `${PATH}.icon must be one of ${name.values.join(', ')}, or { name, size 10-28, color, animation ${animation.values.join('|')} }.`
}

function checkAction(action: unknown, path: string, { problems }: ValidationState): void {
  if (action === null || isValidTapAction(action)) return
  problems.push(
    `${path} must be { type: category|product, id } (an id from get_catalog), { type: screen, screen: ${DROP_SCREENS.join('|')} } or { type: url, url: https://… }.`,
  )
}
