import { DesignError } from '#shared/design-error'
import { color, toggle } from '#shared/designer/fields'
import { getBlockFields, getPath } from '#shared/designer/schema'
import { formatUnknownKeys, isOneOf } from '#shared/designer/values'
import { getOwn, isRecord, type JsonRecord, merge, omitEmptySettings, recordOrEmpty } from '#shared/records'
import { newBlockData } from '../../operations/blocks'
import { checkDeadBlockKeys } from '../../operations/retired-keys'
import { crossChecks, RULES } from '../sections/block-rules'
import { checkSectionStyle, checkTextAnimation } from '../sections/section-style'
import { checkSponsorData, SPONSOR_VIA_TOOL } from '../sections/sponsor-banner'
import { HEADER_LIMITATIONS, TAB_LIMITATIONS } from './allowed-options'
import { checkFields, findDottedName, isSameOrNestedPath, keysOf, leaves, quoteNames } from './field-values'

/**
 * Rejects values in the assistant's changes that the store app would clamp or ignore, so that the assistant never
 * reports a change that isn't visible. Manual changes need no checks, since the Designer only offers allowed values.
 */

/** Throws for changed block data that the store app can't use. `current` is the data before the change. */
export function checkBlockPatch(type: string, data: unknown, current?: unknown): void {
  if (!isRecord(data)) return
  const { sectionStyle, textAnimation, ...change } = data
  if (sectionStyle !== undefined) checkSectionStyle(sectionStyle)
  const removesAnimation = isRecord(textAnimation) && textAnimation.style === 'none'
  if (textAnimation !== undefined && !removesAnimation) checkTextAnimation(textAnimation)
  checkDeadBlockKeys(type, change)
  const saved = recordOrEmpty(current)
  if (type === 'SponsorBanner') checkSponsorData(merge(omitEmptySettings(saved), change))
  else checkBlockSettings(type, change, saved)
}

/**
 * Throws for settings that the section doesn't have, and for invalid values. `saved` is the data before the change,
 * since some settings can only be validated together.
 */
function checkBlockSettings(type: string, change: JsonRecord, saved: JsonRecord): void {
  const fields = getBlockFields(type) ?? []
  const rules = getOwn(RULES, type) ?? {}
  const ruleKeys = Object.keys(rules)
  if (fields.length === 0 && ruleKeys.length === 0) return
  checkKnownSettings(keysOf(fields), ruleKeys, change)

  const problems: string[] = []
  for (const [key, problemOf] of Object.entries(rules)) {
    // Some settings contain whole blocks, which their rules validate with `checkBlockPatch`.
    const problem = change[key] === undefined ? null : problemOf(change[key], key, checkBlockPatch)
    if (problem !== null) problems.push(problem)
  }
  problems.push(...checkFields(fields, change, '', ruleKeys))
  problems.push(...crossChecks(type, { ...saved, ...change }, change))
  if (problems.length > 0) throwInvalidValues(problems)
}

function throwInvalidValues(problems: readonly string[]): never {
  throw new DesignError(`Not a value the app can use: ${problems.join('; ')}. Nothing was changed.`)
}

/**
 * Throws for a new block that the store app can't use. Checks all data that will be saved, including the defaults.
 * Converts the gradients in `data` to their stored form, in place.
 */
export function checkNewBlock(type: string, data?: JsonRecord): void {
  if (type === 'LayoutBlock') {
    checkBlockPatch(type, data ?? {})
    return
  }
  if (type === 'SponsorBanner') throw new DesignError(SPONSOR_VIA_TOOL)
  const block = newBlockData(type, data)
  checkBlockPatch(block.type, block.data)
  // `block.data` is a copy. Check `data` itself too, since the check converts its gradients.
  const supported = Object.entries(data ?? {}).filter(([key]) => Object.hasOwn(block.data, key))
  checkBlockPatch(block.type, Object.fromEntries(supported))
}

/** The allowed settings of the home screen, as dotted paths. */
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

/** Throws for unknown or invalid settings of the home screen. Accepts all settings of other screens. */
export function checkScreenSettings(screen: string, settings: unknown): void {
  if (screen !== 'home' || !isRecord(settings)) return
  const unknownPaths = leaves(settings).filter((path) => !HOME_PATHS.includes(path))
  if (unknownPaths.length === 0) {
    checkNesting(settings)
    checkColorsAndSwitches(HOME_PATHS, settings)
    return
  }
  const paths = quoteNames(unknownPaths)
  const homePaths = HOME_PATHS.join(', ')
  throw new DesignError(
    `The home screen has no setting ${paths}, so nothing would change. ${HEADER_LIMITATIONS} Its settings: ${homePaths}. Tell the merchant plainly what isn't possible and offer what is.`,
  )
}

/** The maximum number of icons on the right side of the home header, by layout. */
const HEADER_LAYOUTS: Readonly<Record<string, number>> = { default: 1, logoLeftIcons: 3, profileCenter: 2 }
const HEADER_ICONS = ['cart', 'wishlist', 'search', 'profile', 'orders', 'categories']
const HEADER_TARGETS = ['Home', 'Cart', 'Wishlist', 'Search', 'Profile', 'MyOrders', 'Categories', 'AboutCompany']

/** Throws for an invalid layout or icons of the home header. `savedLayout` applies when the change has no layout. */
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
  const max = getOwn(HEADER_LAYOUTS, layout) ?? 1
  if (rightIcons.length > max) {
    const icons = max === 1 ? 'icon' : 'icons'
    throw new DesignError(
      `The ${layout} header layout allows at most ${max} right-side ${icons}; logoLeftIcons allows 3.`,
    )
  }
  for (const entry of rightIcons) {
    const { icon, target } = recordOrEmpty(entry)
    if (!isOneOf(icon, HEADER_ICONS)) throw new DesignError(`Header icon must be one of ${HEADER_ICONS.join(', ')}.`)
    if (!isOneOf(target, HEADER_TARGETS)) {
      throw new DesignError(`Header icon target must be one of ${HEADER_TARGETS.join(', ')}.`)
    }
  }
}

const TAB_STYLE_KEYS = ['showLabels', 'backgroundColor', 'activeColor', 'inactiveColor', 'borderColor']

/** Throws for unknown or invalid settings of the tab bar's style. A string is accepted as the name of a style. */
export function checkTabStyle(style: unknown): void {
  if (!isRecord(style)) return
  const unknownKeys = formatUnknownKeys(style, TAB_STYLE_KEYS)
  if (unknownKeys) {
    throw new DesignError(
      `The tab bar has no setting ${unknownKeys}. Its settings: ${TAB_STYLE_KEYS.join(', ')}. ${TAB_LIMITATIONS}`,
    )
  }
  checkColorsAndSwitches(TAB_STYLE_KEYS, style)
}

/** Throws for invalid colours and switches: the app ignores invalid colours, and treats the string "false" as true. */
function checkColorsAndSwitches(paths: readonly string[], settings: JsonRecord): void {
  const colors = paths.filter((path) => path.endsWith('Color')).map((path) => color(path, ''))
  const switches = paths.filter((path) => /\b(?:show\w+|enabled)$/.test(path)).map((path) => toggle(path, ''))
  const problems = checkFields([...colors, ...switches], settings)
  if (problems.length > 0) throwInvalidValues(problems)
}

/** Throws for settings that the section doesn't have. Settings with their own rule are validated by that rule. */
function checkKnownSettings(fieldKeys: string[], ruleKeys: string[], change: JsonRecord): void {
  const allowed = [...fieldKeys, ...ruleKeys]
  const isKnown = (path: string) => {
    if (allowed.some((key) => isSameOrNestedPath(path, key))) return true
    // Null may clear a group of settings, but a string may not replace a group: `text` is a string in some sections and
    // a group in others.
    const isGroup = allowed.some((key) => key.startsWith(`${path}.`))
    return isGroup && (getPath(change, path) ?? null) === null
  }
  const unknownPaths = leaves(change).filter((path) => !isKnown(path))
  if (unknownPaths.length > 0) {
    const paths = quoteNames(unknownPaths)
    const keys = allowed.join(', ')
    throw new DesignError(
      `This section has no setting ${paths}, so nothing would change. Its settings: ${keys}, plus sectionStyle and textAnimation on every section. Product card fields (price, rating, badge, add button, quantity) are app-wide: set_cards showFields. Tell the merchant plainly if what they want isn't possible, and offer what is.`,
    )
  }
  // Skip settings with their own rule: their keys may be ids, which can contain dots.
  checkNesting(Object.fromEntries(Object.entries(change).filter(([key]) => !ruleKeys.includes(key))))
}

function checkNesting(settings: JsonRecord): void {
  const name = findDottedName(settings)
  if (name === undefined) return
  const nested = name.split('.').reduceRight((inner, part) => `{ ${part}: ${inner} }`, '…')
  throw new DesignError(`"${name}" is a nested setting: send ${nested}. Nothing was changed.`)
}
