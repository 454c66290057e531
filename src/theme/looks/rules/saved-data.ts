import { DesignError } from '#shared/design-error'
import { color, toggle } from '#shared/designer/fields'
import { fieldsOf, getPath } from '#shared/designer/schema'
import { isOneOf, unknownKeys } from '#shared/designer/values'
import { isRecord, type JsonRecord, mergeRecords, own, recordOr } from '#shared/records'
import { newBlockData } from '../../operations/blocks'
import { checkDeadBlockKeys } from '../../operations/retired-keys'
import { crossChecks, RULES } from '../sections/block-rules'
import { checkSectionStyle, checkTextAnimation } from '../sections/section-style'
import { checkSponsorData, SPONSOR_VIA_TOOL } from '../sections/sponsor-banner'
import { HEADER_CANNOT, TABS_CANNOT } from './allowed-options'
import { checkFields, dottedName, isAtOrUnder, keysOf, leaves, quoted } from './field-values'

/**
 * The store app clamps or ignores values that it can't use. These checks reject such values in the assistant's changes,
 * so that it never reports a change that does not show. Manual changes don't need them: the panel's controls offer only
 * allowed values.
 */

/** Throws for a change of a block's data that the store app can't use. `current` is the data before the change. */
export function checkBlockPatch(type: string, data: unknown, current?: unknown): void {
  if (!isRecord(data)) return
  const { sectionStyle, textAnimation, ...change } = data
  if (sectionStyle !== undefined) checkSectionStyle(sectionStyle)
  const removesAnimation = isRecord(textAnimation) && textAnimation.style === 'none'
  if (textAnimation !== undefined && !removesAnimation) checkTextAnimation(textAnimation)
  checkDeadBlockKeys(type, change)
  const saved = recordOr(current)
  if (type === 'SponsorBanner') {
    checkSponsorData(mergeRecords(saved, change))
    return
  }
  const fields = fieldsOf(type)
  const rules = own(RULES, type)
  if (!fields && !rules) return
  const ruleKeys = Object.keys(rules ?? {})
  checkKnownSettings(keysOf(fields ?? []), ruleKeys, change)
  const problems = [
    ...Object.entries(rules ?? {}).map(([key, problemOf]) =>
      change[key] === undefined ? null : problemOf(change[key], key, checkBlockPatch),
    ),
    ...checkFields(fields ?? [], change, '', ruleKeys),
    ...crossChecks(type, { ...saved, ...change }, change),
  ].filter((problem) => problem !== null)
  if (problems.length > 0) refuseValues(problems)
}

function refuseValues(problems: readonly string[]): never {
  // Some problems end with a full stop, others don't.
  const list = problems.map((problem) => problem.replace(/\.$/, '')).join('; ')
  throw new DesignError(`Not a value the app can use: ${list}. Nothing was changed.`)
}

/** Throws for a new block that the store app can't use. This checks all data that will be saved, defaults included. */
export function checkNewBlock(type: string, data?: JsonRecord): void {
  if (type === 'LayoutBlock') {
    checkBlockPatch(type, data ?? {})
    return
  }
  if (type === 'SponsorBanner') throw new DesignError(SPONSOR_VIA_TOOL)
  const made = newBlockData(type, data)
  checkBlockPatch(made.type, made.data)
  // Checks convert gradients to their stored form in place. Not `made` but the given data is saved, so check it too.
  const kept = Object.entries(data ?? {}).filter(([key]) => Object.hasOwn(made.data, key))
  checkBlockPatch(made.type, Object.fromEntries(kept))
}

/** The settings of the home screen, as dotted paths. */
const HOME_PATHS = [
  'backgroundColor',
  'header.showLogo',
  'header.showTitle',
  'header.logoUrl',
  'header.logoWidth',
  'header.logoHeight',
  'header.title',
  'header.layout',
  'header.rightIcons',
  'search.placeholders',
  'header.style.backgroundColor',
  'header.style.textColor',
  'header.style.iconColor',
  'search.enabled',
  'search.placeholder',
  'search.placeholderMode',
  'search.backgroundColor',
  'search.textColor',
  'search.containerBackgroundColor',
]

/** Throws for unknown or invalid settings of the home screen. On other screens only the background is checked. */
export function checkScreenSettings(screen: string, settings: unknown): void {
  if (!isRecord(settings)) return
  if (screen !== 'home') {
    checkColorsAndSwitches(['backgroundColor'], settings)
    return
  }
  const unknown = leaves(settings).filter((path) => !HOME_PATHS.includes(path))
  if (unknown.length === 0) {
    checkNesting(settings)
    checkColorsAndSwitches(HOME_PATHS, settings)
    return
  }
  const paths = quoted(unknown)
  const homePaths = HOME_PATHS.join(', ')
  throw new DesignError(
    `The home screen has no setting ${paths}, so nothing would change. ${HEADER_CANNOT} Its settings: ${homePaths}. Tell the merchant plainly what isn't possible and offer what is.`,
  )
}

/** The layouts of the home header, with the maximum number of icons on its right side. */
const HEADER_LAYOUTS: Readonly<Record<string, number>> = { default: 1, logoLeftIcons: 3, profileCenter: 2 }
const HEADER_ICONS = ['cart', 'wishlist', 'search', 'profile', 'orders', 'categories']
const HEADER_TARGETS = ['Home', 'Cart', 'Wishlist', 'Search', 'Profile', 'MyOrders', 'Categories', 'AboutCompany']

/** Throws for an invalid layout or invalid icons. `savedLayout` is used when the change has no layout. */
export function checkHomeHeaderValues(settings: unknown, savedLayout?: unknown): void {
  const header = isRecord(settings) ? settings.header : undefined
  if (!isRecord(header)) return
  if (header.layout !== undefined && !isOneOf(header.layout, Object.keys(HEADER_LAYOUTS))) {
    throw new DesignError(`Header layout must be one of ${Object.keys(HEADER_LAYOUTS).join(', ')}.`)
  }
  const { rightIcons } = header
  if (rightIcons === undefined) return
  if (!Array.isArray(rightIcons)) throw new DesignError('header.rightIcons must be a list.')
  const layout = String(header.layout ?? savedLayout ?? 'default')
  const max = own(HEADER_LAYOUTS, layout) ?? 1
  if (rightIcons.length > max) {
    const s = max === 1 ? '' : 's'
    throw new DesignError(
      `The ${layout} header layout allows at most ${max} right-side icon${s}; logoLeftIcons allows 3.`,
    )
  }
  for (const entry of rightIcons) {
    const { icon, target } = recordOr(entry)
    if (!isOneOf(icon, HEADER_ICONS)) throw new DesignError(`Header icon must be one of ${HEADER_ICONS.join(', ')}.`)
    if (!isOneOf(target, HEADER_TARGETS)) {
      throw new DesignError(`Header icon target must be one of ${HEADER_TARGETS.join(', ')}.`)
    }
  }
}

const TAB_STYLE_KEYS = ['showLabels', 'backgroundColor', 'activeColor', 'inactiveColor', 'borderColor']

/** Throws for settings that the tab bar does not have. A style that is only a name is accepted. */
export function checkTabStyle(style: unknown): void {
  if (!isRecord(style)) return
  const keys = unknownKeys(style, TAB_STYLE_KEYS)
  if (keys) {
    throw new DesignError(
      `The tab bar has no setting ${keys}. Its settings: ${TAB_STYLE_KEYS.join(', ')}. ${TABS_CANNOT}`,
    )
  }
  checkColorsAndSwitches(TAB_STYLE_KEYS, style)
}

/** Throws for invalid values: the app ignores an invalid colour, and takes the string "false" for true. */
function checkColorsAndSwitches(paths: readonly string[], settings: JsonRecord): void {
  const colors = paths.filter((path) => path.endsWith('Color')).map((path) => color(path, ''))
  const switches = paths.filter((path) => /\b(?:show\w+|enabled)$/.test(path)).map((path) => toggle(path, ''))
  const problems = checkFields([...colors, ...switches], settings)
  if (problems.length > 0) refuseValues(problems)
}

/**
 * Throws for settings that the section does not have. Null may clear a group of settings, but a string in its place
 * would wipe the group: in some sections `text` is a string, in others the group of text settings. Anything inside a
 * setting with its own rule is left to that rule.
 */
function checkKnownSettings(fieldKeys: string[], ruleKeys: string[], change: JsonRecord): void {
  const allowed = [...new Set([...fieldKeys, ...ruleKeys])]
  const clearsGroup = (path: string) =>
    (getPath(change, path) ?? null) === null && allowed.some((key) => isAtOrUnder(key, path))
  const isKnown = (path: string) => allowed.some((key) => isAtOrUnder(path, key)) || clearsGroup(path)
  const unknown = leaves(change).filter((path) => !isKnown(path))
  if (unknown.length === 0) {
    // Settings with their own rule may be keyed by ids, and an id can contain a dot.
    checkNesting(Object.fromEntries(Object.entries(change).filter(([key]) => !ruleKeys.includes(key))))
    return
  }
  const paths = quoted(unknown)
  const keys = allowed.join(', ')
  throw new DesignError(
    `This section has no setting ${paths}, so nothing would change. Its settings: ${keys}, plus sectionStyle and textAnimation on every section. Product card fields (price, rating, badge, add button, quantity) are app-wide: set_cards showFields. Tell the merchant plainly if what they want isn't possible, and offer what is.`,
  )
}

function checkNesting(settings: JsonRecord): void {
  const name = dottedName(settings)
  if (name === undefined) return
  const nested = name.split('.').reduceRight((inner, part) => `{ ${part}: ${inner} }`, '…')
  throw new DesignError(`"${name}" is a setting inside another: send ${nested}. Nothing was changed.`)
}
