/*
 * Checks proposed category selector settings key by key and turns them into the form in which they
 * are stored. A bad entry adds a problem while the good ones are still kept, so one mistake
 * doesn't hide the others. Colours have their own check, which adds to the same list of problems;
 * for other settings, undefined signals a refusal. The caller gets both parts and has to look at
 * the problems, since the value may be incomplete.
 */
import { inRange, isColor, isOneOf } from '#shared/designer/values'
import { CATEGORY_NAV, NAV_COLORS } from '#shared/looks/category-nav'
import { isRecord, type JsonRecord, own } from '#shared/records'
import { type Check, describeAllowed } from '../rules/rule-records'
import { NAV_KEYS, type NavKey } from './category-nav-design'

/** Names that the assistant likes to use, and what they are stored as. */
const ALIASES: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  style: {
    roundedImage: 'rounded-image',
    rounded_image: 'rounded-image',
    'round-image': 'rounded-image',
    circles: 'rounded-image',
    chips: 'pills',
    pill: 'pills',
    tab: 'tabs',
    card: 'cards',
  },
  position: { 'above-products': 'aboveProducts', above: 'aboveProducts', left: 'sidebar', side: 'sidebar' },
}

const KEYS = NAV_KEYS.join(', ')
const COLORS = NAV_COLORS.join(', ')

interface Checked {
  /** The good settings, as they are to be stored. */
  value: JsonRecord
  problems: string[]
}

/** Holds a selector's design against what the store app takes. Only in a patch may a null clear its key. */
export function checkNav(raw: unknown, { patch = true, path = 'categoryNav' } = {}): Checked {
  if (!isRecord(raw)) return { value: {}, problems: [`${path} must be an object of ${KEYS}.`] }
  const value: JsonRecord = {}
  const problems: string[] = []
  for (const [key, setting] of Object.entries(raw)) {
    const at = `${path}.${key}`
    // Comes before the check for known keys, because a name such as `paymentIcons` would otherwise
    // get the general message about unknown settings.
    if (/checkout|payment/i.test(key)) {
      problems.push(`${at}: checkout and payment are locked; the category selector never touches them.`)
    } else if (!isNavKey(key)) {
      problems.push(`${at} is not a category selector setting. Settings: ${KEYS}.`)
    } else if (setting === null) {
      if (patch) value[key] = null
      else problems.push(`${at} is null.`)
    } else if (key === 'colors' && isRecord(setting)) {
      value.colors = checkColors(setting, at, { problems, isPatch: patch })
    } else {
      // A `colors` value that isn't a record also arrives here, is refused, and is reported with
      // the text for colours. Comparing with undefined, not truthiness, keeps false and 0 as valid
      // settings.
      const stored = storedSetting(key, setting)
      if (stored === undefined) problems.push(`${at} must be ${describe(key)}.`)
      else value[key] = stored
    }
  }
  return { value, problems }
}

/**
 * Adds problems to the caller's array. If no colour is good, the result is an empty record, which
 * `checkNav` still puts under `colors`.
 */
function checkColors(colors: JsonRecord, path: string, { problems, isPatch }: Check): JsonRecord {
  const value: JsonRecord = {}
  for (const [key, color] of Object.entries(colors)) {
    const at = `${path}.${key}`
    if (!isOneOf(key, NAV_COLORS)) problems.push(`${at} is not a selector colour. Colours: ${COLORS}.`)
    else if (color === null && isPatch) value[key] = null
    else if (color === null) problems.push(`${at} is null.`)
    else if (isColor(color)) value[key] = color.trim()
    else problems.push(`${at} is not a colour (use #rrggbb, rgba() or transparent).`)
  }
  return value
}

/** Undefined for a value that the store app does not take. */
function storedSetting(key: NavKey, value: unknown): unknown {
  const rule = CATEGORY_NAV[key]
  switch (rule.k) {
    case 'bool':
      return typeof value === 'boolean' ? value : undefined
    case 'enum': {
      // Aliases belong to one setting: 'left' becomes 'sidebar' for `position` only. A word
      // without an alias stays as it is, and must itself be among the rule's values.
      const word = typeof value === 'string' ? (own(own(ALIASES, key) ?? {}, value) ?? value) : value
      return isOneOf(word, rule.values) ? word : undefined
    }
    case 'num':
      // A number out of range is refused, not clamped. Rounding comes after this check, so where
      // the rule allows fractions, an accepted sidebar width of 112.4 is stored as 112.
      if (!inRange(value, rule.min, rule.max) || (rule.int && !Number.isInteger(value))) return undefined
      return key === 'sidebarWidth' ? Math.round(value) : value
    case 'obj':
      return undefined
  }
}

/** What a setting takes, in words. */
function describe(key: NavKey): string {
  const rule = CATEGORY_NAV[key]
  if (rule.k === 'num') return `a ${rule.int ? 'whole ' : ''}number ${rule.min} to ${rule.max}`
  return rule.k === 'obj' ? `an object of ${COLORS} (colours #rrggbb, rgba() or transparent)` : describeAllowed(rule)
}

const isNavKey = (key: string): key is NavKey => isOneOf(key, NAV_KEYS)
