import { DesignError } from '#shared/design-error'
import { bool } from '#shared/looks/rules'
import { SEARCH_BAR_RULES, TOP_BAR_RULES } from '#shared/looks/top-bar'
import { isRecord, type JsonRecord, merge, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { checkBackground } from '../app/backgrounds'
import { findValidationError, type ValidationMessage, type ValidationMessages } from '../rules/check'
import { assertCustomizablePage, design, done, ensureRecord, updateLegacyRecord } from '../writer'
import { checkDropBanner } from './drop-banner'

const HEADER_KEYS = Object.keys(TOP_BAR_RULES) as (keyof typeof TOP_BAR_RULES)[]
const HEADER_COLORS = HEADER_KEYS.filter((key) => TOP_BAR_RULES[key].k === 'color')

const HEADER_MESSAGES: ValidationMessages = {
  color: '{at} is not a colour (use #rrggbb or rgba()).',
  settings: {
    height: "{at} is the top bar's height in points: between {min} (a slim bar) and {max}.",
    borderWidth: '{at} must be between {min} (no line under the top bar) and {max}.',
    iconAnimation: '{at} must be {either}.',
  },
}

const SEARCH_MESSAGES: ValidationMessages = {
  settings: {
    voiceIcon: '{at} must be an object { enabled, animated, placement }.',
    placement: '{at} must be inside (in the bar) or beside (its own round button next to the bar).',
  },
}

/**
 * Changes the app-wide top bar and search bar, or the top bar of a single page. On a page, null removes a setting: the
 * page then uses the app's value.
 */
export function setHeaderSearch(
  theme: StoreTheme,
  request: { header?: JsonRecord; search?: JsonRecord; page?: string },
): DesignResult {
  // Copy the request, since `checkHeader` converts gradients to their stored form in place.
  const { header, search, page } = structuredClone(request)
  if (header === undefined && search === undefined) throw new DesignError('Give header and/or search settings.')
  if (page !== undefined) {
    assertCustomizablePage(page)
    if (header === undefined) {
      throw new DesignError("A page's own top bar needs header settings (the search bar is the same on every page).")
    }
    if (search !== undefined) throw new DesignError('search settings are app-wide: leave page out to change them.')
    return setPageHeader(theme, page, header)
  }
  const problem = search === undefined ? null : searchProblem(search)
  if (problem !== null) throw new DesignError(problem)
  if (header !== undefined) checkHeader(header, false)

  const next = design(theme)
  if (header !== undefined) {
    const merged = merge(recordOrEmpty(next.design.header), header)
    if (header.dropBanner === null) delete merged.dropBanner
    next.design.header = merged
    const homeHeader = recordOrEmpty(recordOrEmpty(next.screens?.home).header)
    updateLegacyRecord(homeHeader.style, merged, Object.keys(header))
  }
  if (search !== undefined) next.design.search = merge(recordOrEmpty(next.design.search), search)
  return done(next, 'Header and search', 'Updated the header and search', 'header')
}

function setPageHeader(theme: StoreTheme, page: string, header: JsonRecord): DesignResult {
  checkHeader(header, true)
  const next = design(theme)
  const pageSettings = ensureRecord(ensureRecord(next.design, 'pages'), page)
  pageSettings.header = withoutNulls({ ...recordOrEmpty(pageSettings.header), ...header })
  return done(next, `${page} top bar`, `Gave the ${page} page its own top bar`, 'header', page)
}

function searchProblem(search: unknown): ValidationMessage {
  if (!isRecord(search)) return 'search must be an object.'
  return findValidationError(SEARCH_BAR_RULES, search, 'search', {
    first: ['style', 'voiceIcon', 'height', 'borderColor'],
    messages: SEARCH_MESSAGES,
  })
}

/** Throws for a top bar that the store app can't render as specified. Converts gradients to their stored form. */
function checkHeader(header: unknown, isPageHeader: boolean): asserts header is JsonRecord {
  if (!isRecord(header)) throw new DesignError('header must be an object.')
  const { iconStyle, iconAnimation, dropBanner, background } = header
  // On a page, null removes a setting, except for `iconStyle` and `iconAnimation`, for which null is invalid.
  const settings = isPageHeader ? { ...withoutNulls(header), iconStyle, iconAnimation } : header
  const problemOf = (keys?: typeof HEADER_KEYS) =>
    findValidationError(TOP_BAR_RULES, settings, 'header', { keys, messages: HEADER_MESSAGES })
  const problem = problemOf([...HEADER_COLORS, 'iconStyle', 'iconSize', 'height', 'borderWidth'])
  if (problem !== null) throw new DesignError(problem)
  if (dropBanner !== undefined && dropBanner !== null) checkDropBanner(dropBanner)
  if (background !== undefined && background !== null) checkBackground(background, 'header.background')
  const remainingProblem = hiddenProblem(header) ?? problemOf()
  if (remainingProblem !== null) throw new DesignError(remainingProblem)
}

function hiddenProblem(header: JsonRecord): ValidationMessage {
  if (header.hidden !== true) return findValidationError({ hidden: bool() }, header, 'header')
  return 'The top bar cannot be hidden: it holds the account button, and the Account page is mandatory. Restyle it instead (colours, height, round buttons).'
}

function withoutNulls(settings: JsonRecord): JsonRecord {
  return Object.fromEntries(Object.entries(settings).filter(([, value]) => value !== null))
}
