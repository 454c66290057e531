import { DesignError } from '#shared/design-error'
import { inRange, isColor, isHttpsAddress, isNumber, isOneOf, unknownKeys } from '#shared/designer/values'
import { OFFER_BANNER, OFFER_LENGTH } from '#shared/looks/offer-banner'
import { isRecord, type JsonRecord } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import {
  choiceProblem,
  colorProblem,
  firstProblem,
  oneOfProblem,
  type Problem,
  rangeProblem,
  settingProblem,
} from '../rules/problems'
import { copyWithDesign, done, recordIn } from '../writer'

/** In the order in which the assistant reads them. */
const DROP_KEYS = [
  'enabled',
  'text',
  'visibleMs',
  'delayMs',
  'repeatEveryMs',
  'speed',
  'marquee',
  'backgroundColor',
  'gradient',
  'textColor',
  'fontSize',
  'fontWeight',
  'letterSpacing',
  'height',
  'paddingX',
  'icon',
  'edge',
  'edgeHeight',
  'shadow',
  'closeButton',
  'action',
] as const satisfies (keyof typeof OFFER_BANNER)[]

export const DROP_ICON_ANIMATIONS: readonly string[] = ['none', 'pulse', 'wiggle', 'bounce', 'spin']
export const DROP_SCREENS: readonly string[] = [
  'Cart',
  'Wishlist',
  'Search',
  'Categories',
  'MyOrders',
  'Profile',
  'AboutCompany',
]

const SOONEST_AGAIN_MS = 15_000

const PATH = 'header.dropBanner'

/** Replaces the whole offer banner of the home page; null, or a banner that is off, removes it. */
export function setDropBanner(theme: StoreTheme, banner: JsonRecord | null): DesignResult {
  const next = copyWithDesign(theme)
  const label = 'Offer drop banner'
  if (banner === null || (isRecord(banner) && banner.enabled === false)) {
    if (isRecord(next.design.header)) delete next.design.header.dropBanner
    return done(next, label, 'Turned off the offer drop banner', 'header')
  }
  checkDropBanner(banner)
  recordIn(next.design, 'header').dropBanner = { ...banner, text: String(banner.text).trim() }
  return done(next, label, 'Set the offer drop banner on the home page', 'header')
}

/** Refuses what the store app would not draw as it is written. */
export function checkDropBanner(banner: unknown): asserts banner is JsonRecord {
  const problem = dropBannerProblem(banner)
  if (problem !== null) throw new DesignError(problem)
}

function dropBannerProblem(banner: unknown): Problem {
  if (!isRecord(banner)) return `${PATH} must be an object { text, ... }, or null to remove it.`
  const unknown = unknownKeys(banner, DROP_KEYS)
  if (unknown) return `${PATH} has no setting ${unknown}. Settings: ${DROP_KEYS.join(', ')}.`
  if (banner.enabled !== undefined && typeof banner.enabled !== 'boolean') {
    return `${PATH}.enabled must be true or false (false turns it off).`
  }
  const problemOf = (key: string) => settingProblem(OFFER_BANNER, banner, key, PATH)
  return (
    textProblem(banner) ??
    timingProblem(banner) ??
    marqueeProblem(banner.marquee) ??
    firstProblem(['backgroundColor', 'textColor'], problemOf) ??
    gradientProblem(banner.gradient) ??
    firstProblem(['fontSize', 'letterSpacing', 'height', 'paddingX', 'edgeHeight'], problemOf) ??
    weightProblem(banner.fontWeight) ??
    iconProblem(banner.icon) ??
    problemOf('edge') ??
    shadowProblem(banner.shadow) ??
    problemOf('closeButton') ??
    actionProblem(banner.action)
  )
}

function textProblem({ enabled, text, marquee }: JsonRecord): Problem {
  if (enabled === false) return null
  const scrolls = marquee === true || isRecord(marquee)
  const max = scrolls ? OFFER_LENGTH.marquee : OFFER_LENGTH.still
  if (typeof text === 'string' && text.trim() !== '' && text.length <= max) return null
  const more = scrolls ? '' : ` (${OFFER_LENGTH.marquee} with marquee)`
  return `${PATH}.text must be the merchant's own words, 1 to ${max} characters${more}. Never invent an offer.`
}

function timingProblem(banner: JsonRecord): Problem {
  const { repeatEveryMs, speed } = banner
  for (const key of ['visibleMs', 'delayMs'] as const) {
    const { min, max } = OFFER_BANNER[key]
    if (banner[key] !== undefined && !inRange(banner[key], min, max)) {
      return `${PATH}.${key} must be between ${min} and ${max} ms.`
    }
  }
  const { max } = OFFER_BANNER.repeatEveryMs
  if (repeatEveryMs !== undefined && repeatEveryMs !== 0 && !inRange(repeatEveryMs, SOONEST_AGAIN_MS, max)) {
    return `${PATH}.repeatEveryMs must be 0 (once per app session) or between ${SOONEST_AGAIN_MS} and ${max} ms.`
  }
  return isSpeed(speed, 120, 2_000)
    ? null
    : `${PATH}.speed (how fast it opens and closes) must be slow, normal, fast or 120 to 2000 ms.`
}

function marqueeProblem(marquee: unknown): Problem {
  if (marquee === undefined || typeof marquee === 'boolean') return null
  if (!isRecord(marquee) || unknownKeys(marquee, ['speed'])) return `${PATH}.marquee must be true, false or { speed }.`
  return isSpeed(marquee.speed, 10, 200)
    ? null
    : `${PATH}.marquee.speed must be slow, normal, fast or 10 to 200 px per second.`
}

function gradientProblem(gradient: unknown): Problem {
  if (gradient === undefined) return null
  const colors = isRecord(gradient) && Array.isArray(gradient.colors) ? gradient.colors : []
  if (!isRecord(gradient) || !inRange(colors.length, 2, 4) || !colors.every(isColor)) {
    return `${PATH}.gradient must be { colors: 2 to 4 colours, direction: horizontal|vertical }.`
  }
  return choiceProblem(gradient, 'direction', ['horizontal', 'vertical'], `${PATH}.gradient`)
}

function weightProblem(weight: unknown): Problem {
  const written = isNumber(weight) ? String(weight) : weight
  if (weight === undefined || isOneOf(written, OFFER_BANNER.fontWeight.values)) return null
  return `${PATH}.fontWeight must be one of ${OFFER_BANNER.fontWeight.values.join(', ')}.`
}

function iconProblem(icon: unknown): Problem {
  if (icon === undefined) return null
  const settings = typeof icon === 'string' ? { name: icon } : icon
  if (!isRecord(settings) || !isOneOf(settings.name, OFFER_BANNER.icon.values)) {
    const animations = DROP_ICON_ANIMATIONS.join('|')
    return `${PATH}.icon must be one of ${OFFER_BANNER.icon.values.join(', ')}, or { name, size 10-28, color, animation ${animations} }.`
  }
  const path = `${PATH}.icon`
  const known = ['name', 'size', 'color', 'animation']
  const unknown = unknownKeys(settings, known)
  if (unknown) return `${path} has no setting ${unknown} (${known.join(', ')}).`
  return (
    rangeProblem(settings, 'size', 10, 28, path) ??
    colorProblem(settings, 'color', path) ??
    oneOfProblem(settings, 'animation', DROP_ICON_ANIMATIONS, path)
  )
}

function shadowProblem(shadow: unknown): Problem {
  if (shadow === undefined || typeof shadow === 'boolean') return null
  const path = `${PATH}.shadow`
  if (!isRecord(shadow)) return `${path} must be true, false or { color, opacity 0-1, radius 0-24 }.`
  return (
    colorProblem(shadow, 'color', path) ??
    rangeProblem(shadow, 'opacity', 0, 1, path) ??
    rangeProblem(shadow, 'radius', 0, 24, path)
  )
}

function actionProblem(action: unknown): Problem {
  if (action === undefined || action === null || (isRecord(action) && opensSomething(action))) return null
  const screens = DROP_SCREENS.join('|')
  return `${PATH}.action must be { type: category|product, id } (an id from get_catalog), { type: screen, screen: ${screens} } or { type: url, url: https://… }.`
}

function opensSomething({ type, id, screen, url }: JsonRecord): boolean {
  if (type === 'category' || type === 'product') {
    return isNumber(id) || (typeof id === 'string' && id.trim() !== '')
  }
  return type === 'screen' ? isOneOf(screen, DROP_SCREENS) : type === 'url' && isHttpsAddress(url)
}

/** One of the speed words or a number; nothing given is fine too. */
function isSpeed(speed: unknown, least: number, most: number): boolean {
  return speed === undefined || isOneOf(speed, OFFER_BANNER.speed.values) || inRange(speed, least, most)
}
