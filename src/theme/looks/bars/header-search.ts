import { DesignError } from '#shared/design-error'
import { getPath } from '#shared/designer/schema'
import { isColor } from '#shared/designer/values'
import { bool } from '#shared/looks/rules'
import { HEADER_RULE, SEARCH_BAR_RULES, SEARCH_RULE, TOP_BAR_RULES } from '#shared/looks/top-bar'
import { isNonEmptyString, isRecord, type JsonRecord, mergeRecords, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { checkBackground } from '../app/backgrounds'
import { findValidationError, type ValidationMessage, type ValidationMessages } from '../rules/check'
import { getIgnoredSettingNotes } from '../rules/ignored-settings'
import {
  appendNotes,
  assertCustomizablePage,
  copyThemeWithDesign,
  done,
  ensureRecord,
  setOrDrop,
  updateLegacyRecord,
} from '../writer'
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

  const next = copyThemeWithDesign(theme)
  if (header !== undefined) {
    const merged = mergeRecords(withoutOldBackground(recordOrEmpty(next.design.header), header), header)
    if (header.dropBanner === null) delete merged.dropBanner
    next.design.header = merged
    const homeHeader = recordOrEmpty(recordOrEmpty(next.screens?.home).header)
    for (const legacyHeader of [homeHeader.style, next.navigation?.stackHeader])
      updateLegacyRecord(legacyHeader, merged, Object.keys(header))
  }
  if (search !== undefined) next.design.search = mergeRecords(recordOrEmpty(next.design.search), search)
  const notes = [
    ...headerNotes(next, header),
    ...getIgnoredSettingNotes(SEARCH_RULE, search ?? {}, 'search', { alsoSupported: ['voiceSheet'] }),
  ]
  return done(next, 'Header and search', appendNotes('Updated the header and search', notes), 'header')
}

function setPageHeader(theme: StoreTheme, page: string, header: JsonRecord): DesignResult {
  checkHeader(header, true)
  const next = copyThemeWithDesign(theme)
  const pageSettings = ensureRecord(ensureRecord(next.design, 'pages'), page)
  const saved = withoutOldBackground(recordOrEmpty(pageSettings.header), header)
  setOrDrop(pageSettings, 'header', withoutNulls({ ...saved, ...header }))
  const summary = pageSettings.header
    ? `Gave the ${page} page its own top bar`
    : `The ${page} page uses the app's top bar again`
  return done(next, `${page} top bar`, appendNotes(summary, headerNotes(next, header, page)), 'header', page)
}

/** Returns the top bar without its background if the change has a new colour, which the background would cover. */
function withoutOldBackground(bar: JsonRecord, change: JsonRecord): JsonRecord {
  const { background, ...others } = bar
  return isColor(change.backgroundColor) ? others : bar
}

function headerNotes(theme: StoreTheme, header: JsonRecord = {}, page?: string): string[] {
  const ignored = getIgnoredSettingNotes(HEADER_RULE, header, 'header', {
    alsoSupported: ['background', 'dropBanner', 'festive', 'glass', 'hidden'],
  })
  return [...ignored, ...getCoveredColorNotes(theme, header, page)]
}

/**
 * Returns a note if new colours of a top bar aren't visible. A festive header may cover them and, if only one `page` was
 * changed, a gradient.
 */
function getCoveredColorNotes({ design }: StoreTheme, newColors: JsonRecord, page?: string): string[] {
  const colors = ['backgroundColor', 'textColor', 'iconColor'].filter((key) => isColor(newColors[key]))
  if (colors.length === 0) return []
  const pageHeader = recordOrEmpty(getPath(design, `pages.${page ?? 'home'}.header`))
  if (isNonEmptyString(getPath(design, 'header.festive.preset')) && pageHeader.festive !== false) {
    const note = 'has no effect while the festive header is on, which has its own colours (set_festive_header)'
    return [`${colors.join(', ')} ${note}.`]
  }
  const isCovered = page !== undefined && isRecord(pageHeader.background ?? getPath(design, 'header.background'))
  // No note if the change also sets the background.
  if (!isCovered || !isColor(newColors.backgroundColor) || newColors.background) return []
  return [
    `backgroundColor has no effect, because the top bar's background covers it: use set_header_search with page "${page}" and header { background: { type: "color", color } }.`,
  ]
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
