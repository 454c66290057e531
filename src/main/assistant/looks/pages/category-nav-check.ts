import { inRange, isColor, isOneOf } from '#shared/designer/values'
import { isRecord, type JsonRecord, own } from '#shared/records'
import { BOOL_KEYS, ENUMS, NAV_COLOR_KEYS, NAV_KEYS, NAV_LIMITS, type NavKey } from './category-nav-design'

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
const COLORS = NAV_COLOR_KEYS.join(', ')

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
    if (/checkout|payment/i.test(key)) {
      problems.push(`${at}: checkout and payment are locked; the category selector never touches them.`)
    } else if (!isNavKey(key)) {
      problems.push(`${at} is not a category selector setting. Settings: ${KEYS}.`)
    } else if (setting === null) {
      if (patch) value[key] = null
      else problems.push(`${at} is null.`)
    } else if (key === 'colors' && isRecord(setting)) {
      value.colors = checkColors(setting, at, patch, problems)
    } else {
      const stored = storedSetting(key, setting)
      if (stored === undefined) problems.push(`${at} must be ${describe(key)}.`)
      else value[key] = stored
    }
  }
  return { value, problems }
}

function checkColors(colors: JsonRecord, path: string, patch: boolean, problems: string[]): JsonRecord {
  const value: JsonRecord = {}
  for (const [key, color] of Object.entries(colors)) {
    const at = `${path}.${key}`
    if (!isOneOf(key, NAV_COLOR_KEYS)) problems.push(`${at} is not a selector colour. Colours: ${COLORS}.`)
    else if (color === null && patch) value[key] = null
    else if (color === null) problems.push(`${at} is null.`)
    else if (isColor(color)) value[key] = color.trim()
    else problems.push(`${at} is not a colour (use #rrggbb, rgba() or transparent).`)
  }
  return value
}

/** Undefined for a value that the store app does not take. */
function storedSetting(key: NavKey, value: unknown): unknown {
  const { minGap, maxGap, minColumns, maxColumns, minSidebar, maxSidebar } = NAV_LIMITS
  if (BOOL_KEYS.includes(key)) return typeof value === 'boolean' ? value : undefined
  const words = own<readonly string[]>(ENUMS, key)
  if (words) {
    const word = typeof value === 'string' ? (own(own(ALIASES, key) ?? {}, value) ?? value) : value
    return isOneOf(word, words) ? word : undefined
  }
  if (key === 'gap') return inRange(value, minGap, maxGap) ? value : undefined
  if (key === 'columns') return Number.isInteger(value) && inRange(value, minColumns, maxColumns) ? value : undefined
  return key === 'sidebarWidth' && inRange(value, minSidebar, maxSidebar) ? Math.round(value) : undefined
}

/** What a setting takes, in words. */
function describe(key: NavKey): string {
  const { minGap, maxGap, minColumns, maxColumns, minSidebar, maxSidebar } = NAV_LIMITS
  if (BOOL_KEYS.includes(key)) return 'true or false'
  if (key === 'gap') return `a number ${minGap} to ${maxGap}`
  if (key === 'columns') return `a whole number ${minColumns} to ${maxColumns}`
  if (key === 'sidebarWidth') return `a number ${minSidebar} to ${maxSidebar}`
  if (key === 'colors') return `an object of ${COLORS} (colours #rrggbb, rgba() or transparent)`
  return `one of ${own<readonly string[]>(ENUMS, key)?.join(', ')}`
}

const isNavKey = (key: string): key is NavKey => isOneOf(key, NAV_KEYS)
