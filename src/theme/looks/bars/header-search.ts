import { DesignError } from '#shared/design-error'
import { inRange, isColor, isOneOf } from '#shared/designer/values'
import type { NumberRule } from '#shared/looks/rules'
import { HEADER_RULE, SEARCH_BAR, SEARCH_RULE, TOP_BAR, VOICE_ICON } from '#shared/looks/top-bar'
import { isFilledText, isRecord, type JsonRecord, mergeRecords, recordOr } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { checkBackground } from '../app/backgrounds'
import { ignoredNotes } from '../rules/ignored-settings'
import { choiceProblem, firstProblem, flagProblem, type Problem, settingProblem } from '../rules/problems'
import { assertPage, copyWithDesign, done, recordIn, setOrDrop, takeOver, withNotes } from '../writer'
import { checkDropBanner } from './drop-banner'

const HEADER_COLORS = Object.entries(TOP_BAR).flatMap(([key, rule]) => (rule.k === 'color' ? [key] : []))

/** The sizes of the top bar, and what is said of a value that is none. */
const HEADER_SIZES = {
  iconSize: ({ min, max }) => `must be between ${min} and ${max}.`,
  height: ({ min, max }) => `is the top bar's height in points: between ${min} (a slim bar) and ${max}.`,
  borderWidth: ({ min, max }) => `must be between ${min} (no line under the top bar) and ${max}.`,
} satisfies Record<string, (rule: NumberRule) => string>

/**
 * Changes the top bar and the search bar of the whole app, or gives one page a top bar of its own. A page's bar follows
 * the app's for whatever it has no value, so null takes a value away there.
 */
export function setHeaderSearch(
  theme: StoreTheme,
  wish: { header?: JsonRecord; search?: JsonRecord; page?: string },
): DesignResult {
  // A copy, since the check brings a gradient into its stored form.
  const { header, search, page } = structuredClone(wish)
  if (header === undefined && search === undefined) throw new DesignError('Give header and/or search settings.')
  if (page !== undefined) {
    assertPage(page)
    if (header === undefined) {
      throw new DesignError("A page's own top bar needs header settings (the search bar is the same on every page).")
    }
    if (search !== undefined) throw new DesignError('search settings are app-wide: leave page out to change them.')
    return setPageHeader(theme, page, header)
  }
  const problem = search === undefined ? null : searchProblem(search)
  if (problem !== null) throw new DesignError(problem)
  if (header !== undefined) checkHeader(header, false)

  const next = copyWithDesign(theme)
  if (header !== undefined) {
    const merged = mergeRecords(uncovered(recordOr(next.design.header), header), header)
    if (header.dropBanner === null) delete merged.dropBanner
    next.design.header = merged
    const ofHome = recordOr(recordOr(next.screens?.home).header)
    for (const older of [ofHome.style, next.navigation?.stackHeader]) takeOver(older, merged, Object.keys(header))
  }
  if (search !== undefined) next.design.search = mergeRecords(recordOr(next.design.search), search)
  const notes = [...headerNotes(next, header), ...ignoredNotes(SEARCH_RULE, search ?? {}, 'search', ['voiceSheet'])]
  return done(next, 'Header and search', withNotes('Updated the header and search', notes), 'header')
}

function setPageHeader(theme: StoreTheme, page: string, header: JsonRecord): DesignResult {
  checkHeader(header, true)
  const next = copyWithDesign(theme)
  const ownPage = recordIn(recordIn(next.design, 'pages'), page)
  setOrDrop(ownPage, 'header', withoutNulls({ ...uncovered(recordOr(ownPage.header), header), ...header }))
  const summary = ownPage.header
    ? `Gave the ${page} page its own top bar`
    : `The ${page} page has the app's top bar again`
  return done(next, `${page} top bar`, withNotes(summary, headerNotes(next, header, page)), 'header', page)
}

/** A background lies over the plain colour of a bar: a new colour takes its place. */
function uncovered(bar: JsonRecord, change: JsonRecord): JsonRecord {
  const { background, ...others } = bar
  return isColor(change.backgroundColor) ? others : bar
}

function headerNotes({ design }: StoreTheme, header: JsonRecord = {}, page = 'home'): string[] {
  const ignored = ignoredNotes(HEADER_RULE, header, 'header', [
    'background',
    'dropBanner',
    'festive',
    'glass',
    'hidden',
  ])
  const { header: ofApp, pages } = recordOr(design)
  const ofPage = recordOr(recordOr(recordOr(pages)[page]).header)
  const isFestive = isFilledText(recordOr(recordOr(ofApp).festive).preset) && ofPage.festive !== false
  const colors = ['backgroundColor', 'textColor', 'iconColor'].filter((key) => isColor(header[key]))
  if (!isFestive || colors.length === 0) return ignored
  const instead = 'the festive header draws the top bar in its own colours (set_festive_header)'
  return [...ignored, `${colors.join(', ')} will not show yet: ${instead}.`]
}

function searchProblem(search: unknown): Problem {
  if (!isRecord(search)) return 'search must be an object.'
  const problemOf = (key: string) => settingProblem(SEARCH_BAR, search, key, 'search')
  return (
    problemOf('style') ??
    voiceIconProblem(search.voiceIcon) ??
    firstProblem(['height', 'borderColor', 'radius'], problemOf)
  )
}

function voiceIconProblem(voiceIcon: unknown): Problem {
  if (voiceIcon === undefined) return null
  const path = 'search.voiceIcon'
  if (!isRecord(voiceIcon)) return `${path} must be an object { enabled, animated, placement }.`
  const { placement } = voiceIcon
  return (
    firstProblem(['enabled', 'animated'], (key) => settingProblem(VOICE_ICON, voiceIcon, key, path)) ??
    (placement === undefined || isOneOf(placement, VOICE_ICON.placement.values)
      ? null
      : `${path}.placement must be inside (in the bar) or beside (its own round button next to the bar).`)
  )
}

/** Refuses a top bar that the store app would not draw as written, and brings its gradient into the stored form. */
function checkHeader(header: unknown, ofPage: boolean): asserts header is JsonRecord {
  if (!isRecord(header)) throw new DesignError('header must be an object.')
  const problem = surfaceProblem(header, ofPage)
  if (problem !== null) throw new DesignError(problem)
  const { dropBanner, background } = header
  if (dropBanner !== undefined && dropBanner !== null) checkDropBanner(dropBanner)
  if (background !== undefined && background !== null) checkBackground(background, 'header.background')
  const last = hiddenProblem(header) ?? choiceProblem(header, 'iconAnimation', TOP_BAR.iconAnimation.values, 'header')
  if (last !== null) throw new DesignError(last)
}

function surfaceProblem(header: JsonRecord, ofPage: boolean): Problem {
  const isCleared = (key: string) => header[key] === undefined || (ofPage && header[key] === null)
  const color = HEADER_COLORS.find((key) => !isCleared(key) && !isColor(header[key]))
  if (color) return `header.${color} is not a colour (use #rrggbb or rgba()).`
  const icons = settingProblem(TOP_BAR, header, 'iconStyle', 'header')
  if (icons !== null) return icons
  const sizes = Object.keys(HEADER_SIZES) as (keyof typeof HEADER_SIZES)[]
  const size = sizes.find((key) => !isCleared(key) && !inRange(header[key], TOP_BAR[key].min, TOP_BAR[key].max))
  return size ? `header.${size} ${HEADER_SIZES[size](TOP_BAR[size])}` : null
}

function hiddenProblem(header: JsonRecord): Problem {
  if (header.hidden !== true) return flagProblem(header, 'hidden', 'header')
  return 'The top bar cannot be hidden: it holds the account button, and the Account page is mandatory. Restyle it instead (colours, height, round buttons).'
}

function withoutNulls(settings: JsonRecord): JsonRecord {
  return Object.fromEntries(Object.entries(settings).filter(([, value]) => value !== null))
}
