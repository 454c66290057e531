import { clamp, isColor, isFiniteNumber, isOneOf } from '#shared/designer/values'
import { CATEGORY_NAV_RULES, NAV_COLOR_KEYS } from '#shared/looks/category-nav'
import { obj, type Rule } from '#shared/looks/rules'
import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import { INVALID_COLOR_MESSAGE, type ValidationMessages, validateValue } from '../rules/check'

/**
 * The category selector is the strip or grid of categories on three pages. `design.categoryNav` is the design for all
 * pages, and `design.pages.<page>.categoryNav` overrides some of its settings on a single page. A page without a design
 * shows the store app's old selector.
 */

export const NAV_PAGES = ['home', 'categories', 'category'] as const
export type CategoryNavPage = (typeof NAV_PAGES)[number]

type NavStyle = (typeof CATEGORY_NAV_RULES.style.values)[number]
export type CategoryNavColorKey = (typeof NAV_COLOR_KEYS)[number]

type NavKey = keyof typeof CATEGORY_NAV_RULES

/** All settings of the category selector, in the order in which they are listed for the assistant. */
export const NAV_KEYS: readonly NavKey[] = [
  'enabled',
  'style',
  'shape',
  'size',
  'gap',
  'indicator',
  'showImages',
  'showAll',
  'showLabels',
  'sticky',
  'position',
  'columns',
  'sidebarWidth',
  'animation',
  'colors',
]

const NAV_RULE = obj<Rule>(Object.fromEntries(NAV_KEYS.map((key) => [key, CATEGORY_NAV_RULES[key]])))

const MESSAGES: ValidationMessages = {
  color: INVALID_COLOR_MESSAGE,
  unknown: '{at}.{name} is not a category selector setting. Settings: {keys}.',
  locked: 'the category selector never touches them',
  settings: {
    columns: '{at} must be a whole number {min} to {max}.',
    colors: '{at} must be an object of {keys} (colours #rrggbb, rgba() or transparent).',
    'colors.*': '{at}.{name} is not a selector colour. Colours: {keys}.',
  },
}

/** Validates settings of the category selector. Returns the valid settings in their stored form, and all problems. */
export function checkNav(
  raw: unknown,
  { patch = true, path = 'categoryNav' } = {},
): { value: JsonRecord; problems: string[] } {
  const problems: string[] = []
  const value = validateValue(NAV_RULE, raw, path, { problems, isPatch: patch, messages: MESSAGES })
  return { value: recordOrEmpty(value), problems }
}

/** The category selector's settings on a page, with defaults. `colors` only contains colours that the design sets. */
export interface CategoryNav {
  style: NavStyle
  size: string
  gap: number
  showAll: boolean
  showLabels: boolean
  sticky: boolean
  position: string
  columns: number
  sidebarWidth: number
  animation: string
  colors: Partial<Record<CategoryNavColorKey, string>>
  indicator: string
  showImages: boolean
  shape: string
  enabled: boolean
}

const STYLE_DEFAULTS: Readonly<Record<NavStyle, Pick<CategoryNav, 'indicator' | 'showImages' | 'shape'>>> = {
  tabs: { indicator: 'underline', showImages: false, shape: 'rounded' },
  pills: { indicator: 'filled', showImages: false, shape: 'circle' },
  'rounded-image': { indicator: 'outline', showImages: true, shape: 'circle' },
  cards: { indicator: 'filled', showImages: true, shape: 'rounded' },
  grid: { indicator: 'outline', showImages: true, shape: 'squircle' },
  list: { indicator: 'filled', showImages: true, shape: 'rounded' },
}

/** Preset designs, by name. */
export const NAV_PRESETS = {
  atelier: {
    style: 'rounded-image',
    shape: 'circle',
    size: 'large',
    gap: 18,
    indicator: 'outline',
    showImages: true,
    showAll: true,
    sticky: true,
    position: 'aboveProducts',
    animation: 'spring',
    colors: {
      background: '#faf7f2',
      text: '#3b3226',
      selectedText: '#7a5a12',
      indicator: '#b8860b',
      border: '#ece3d3',
      imageBackground: '#f1ebe0',
    },
  },
  noirTabs: {
    style: 'tabs',
    size: 'medium',
    gap: 24,
    indicator: 'underline',
    showImages: false,
    showAll: true,
    sticky: true,
    position: 'top',
    animation: 'spring',
    colors: {
      background: '#0f0f10',
      text: '#a1a1aa',
      selectedText: '#ffffff',
      indicator: '#d4af37',
      border: '#27272a',
    },
  },
  emeraldCards: {
    style: 'cards',
    shape: 'squircle',
    size: 'medium',
    gap: 12,
    indicator: 'filled',
    showImages: true,
    showAll: true,
    sticky: false,
    position: 'aboveProducts',
    animation: 'spring',
    colors: {
      background: '#ffffff',
      text: '#1f2937',
      selectedText: '#f5efe6',
      selectedBackground: '#1f3a34',
      indicator: '#1f3a34',
      border: '#ece7df',
      imageBackground: '#f4f1ec',
    },
  },
} satisfies Record<string, JsonRecord>

/** Describes each preset to the assistant. */
export const PRESET_HELP: Readonly<Record<keyof typeof NAV_PRESETS, string>> = {
  atelier: 'light: large round photos with a gold ring on cream (jewellery, fashion, gifting); needs category pictures',
  noirTabs:
    'dark: thin text tabs with a gold underline on near-black (luxury, electronics, a dark festive theme); refused on a light page unless you give light colours',
  emeraldCards:
    'light: photo cards that fill deep emerald when chosen (home, food, premium grocery); needs category pictures',
}

/** Returns the `design` of a theme. In some saved themes, it is nested in another `theme`. */
export function designOf(theme: unknown): JsonRecord {
  const { design, theme: inner } = recordOrEmpty(theme)
  return isRecord(design) ? design : recordOrEmpty(recordOrEmpty(inner).design)
}

/** Returns the category selector's saved design for a page or, for `global`, all pages; undefined if there is none. */
export function getSavedCategoryNav(design: JsonRecord, scope: CategoryNavPage | 'global'): unknown {
  return (scope === 'global' ? design : recordOrEmpty(recordOrEmpty(design.pages)[scope])).categoryNav
}

/** Returns the category selector's settings on a page, with defaults; null if the page shows the app's old selector. */
export function resolveNav(design: JsonRecord, page: CategoryNavPage): CategoryNav | null {
  const appWide = normalizeNav(getSavedCategoryNav(design, 'global'))
  const pageNav = normalizeNav(getSavedCategoryNav(design, page))
  if (!appWide && !pageNav) return null
  const settings = { ...appWide, ...pageNav, colors: { ...appWide?.colors, ...pageNav?.colors } }
  if (settings.enabled === false) return null
  const { style = 'pills' } = settings
  const defaults: Omit<CategoryNav, 'enabled'> = {
    style,
    size: 'medium',
    gap: style === 'tabs' ? 20 : 10,
    showAll: true,
    showLabels: true,
    sticky: true,
    position: 'aboveProducts',
    columns: 4,
    sidebarWidth: 112,
    animation: 'spring',
    colors: {},
    ...STYLE_DEFAULTS[style],
  }
  return { ...defaults, ...settings, enabled: true }
}

/** Returns a saved design as the store app reads it: without invalid values, and with clamped numbers. */
function normalizeNav(saved: unknown): Partial<CategoryNav> | null {
  if (!isRecord(saved)) return null
  const settings = NAV_KEYS.map((key) => [key, readSetting(key, saved[key])]).filter(([, value]) => value !== undefined)
  return settings.length > 0 ? Object.fromEntries(settings) : null
}

function readSetting(key: NavKey, value: unknown): unknown {
  const rule = CATEGORY_NAV_RULES[key]
  switch (rule.k) {
    case 'bool':
      return typeof value === 'boolean' ? value : undefined
    case 'enum':
      return isOneOf(value, rule.values) ? value : undefined
    case 'obj':
      return readColors(value)
    case 'num': {
      if (!isFiniteNumber(value)) return undefined
      const canBeFraction = key === 'gap'
      return clamp(canBeFraction ? value : Math.round(value), rule.min, rule.max)
    }
  }
}

function readColors(value: unknown): CategoryNav['colors'] | undefined {
  const saved = recordOrEmpty(value)
  const colors: CategoryNav['colors'] = {}
  for (const key of NAV_COLOR_KEYS) {
    const color = saved[key]
    if (isColor(color)) colors[key] = color.trim()
  }
  return Object.keys(colors).length > 0 ? colors : undefined
}
