import { DesignError } from '#shared/design-error'
import { en, json, obj, type Rule } from '#shared/looks/rules'
import {
  TAB_BAR_RULES,
  TAB_BLUR_EFFECTS,
  TAB_ITEM_RULES,
  TAB_SURFACE_KEYS,
  TAB_SURFACE_RULES,
} from '#shared/looks/tab-bar'
import { isRecord, type JsonRecord, listOrEmpty, merge, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { checkDeadDesignKeys } from '../../operations/retired-keys'
import { findValidationError, type ValidationMessage, type ValidationMessages } from '../rules/check'
import { LIMITS } from '../rules/limits'
import { mergePatch } from '../rules/merge-patch'
import { design, done, ensureRecord, updateLegacyRecord } from '../writer'
import { checkKeepOnPages } from './keep-on-pages'
import { checkTabBarSurface } from './tab-bar-surface'

/** The rule for the tab bar's settings in the Designer. The tabs themselves have their own form. */
export const TAB_BAR_RULE = obj<Rule>({
  ...TAB_BAR_RULES,
  ...TAB_SURFACE_RULES,
  keepOnPages: json(
    'a list of pages pushed above the tabs that keep the bar, e.g. ["category","productDetails"] (null puts it back to the default)',
  ),
})

/** The tabs of an app that has no saved tabs. */
const DEFAULT_TABS = [
  { id: 'home', type: 'screen', screen: 'Home', label: 'Home', icon: 'home-outline' },
  { id: 'categories', type: 'screen', screen: 'Categories', label: 'Shop', icon: 'grid-outline' },
  { id: 'search', type: 'screen', screen: 'Search', label: 'Search', icon: 'search-outline' },
  { id: 'cart', type: 'screen', screen: 'Cart', label: 'Cart', icon: 'cart-outline' },
  { id: 'account', type: 'screen', screen: 'Profile', label: 'Account', icon: 'person-outline' },
]

/** Settings that are validated by their own functions, which also handle null. */
const CHECKED_SEPARATELY: readonly string[] = [...TAB_SURFACE_KEYS, 'keepOnPages']

/** Merges settings into the tab bar, and enables the bar. Null clears a setting. */
export function setTabBar(theme: StoreTheme, patch: JsonRecord): DesignResult {
  if (!isRecord(patch) || Object.keys(patch).length === 0) {
    throw new DesignError('patch must be an object of tab bar settings.')
  }
  // The list of tabs can't be cleared: null is reported as an invalid list.
  const clearedKeys = Object.keys(patch).filter((key) => patch[key] === null && key !== 'tabs')
  const isPlainSetting = (key: string) => !CHECKED_SEPARATELY.includes(key) && !clearedKeys.includes(key)
  const settings = Object.fromEntries(Object.entries(patch).filter(([key]) => isPlainSetting(key)))
  checkDeadDesignKeys('tabBar', settings)
  const problem = settingsProblem(settings)
  if (problem !== null) throw new DesignError(problem)
  const next = design(theme)
  const surface = checkTabBarSurface(next, patch)
  const keepOnPages = patch.keepOnPages === undefined ? undefined : checkKeepOnPages(patch.keepOnPages)

  const bar = merge(recordOrEmpty(next.design.tabBar), settings)
  if (keepOnPages !== undefined) bar.keepOnPages = keepOnPages
  // Replace surface settings whole, such as the shadow. `mergePatch` removes the nulls in a new shadow.
  for (const [key, value] of Object.entries(surface)) bar[key] = isRecord(value) ? mergePatch({}, value) : value
  for (const key of clearedKeys) delete bar[key]
  next.design.tabBar = bar
  enableTabBar(next, bar, Object.keys(patch))
  return done(next, 'Bottom tabs', 'Updated the tab bar', 'tabs')
}

/**
 * Enables the tab bar, with the default tabs if the app has none. The bar is enabled in the older `navigation` record,
 * whose copies of the changed settings are updated too.
 */
function enableTabBar(next: StoreTheme, bar: JsonRecord, changedKeys: readonly string[]): void {
  const legacyBar = ensureRecord(ensureRecord(next, 'navigation'), 'bottomTabBar')
  const hasTabs = [bar.tabs, legacyBar.tabs].some((tabs) => listOrEmpty(tabs).length > 0)
  if (!hasTabs) bar.tabs = structuredClone(DEFAULT_TABS)
  legacyBar.enabled = true
  updateLegacyRecord(legacyBar.style, bar, changedKeys)
}

/** The settings to validate. `recentOrderStrip` is saved without validation. */
const { recentOrderStrip, ...VALIDATED_RULES } = { ...TAB_BAR_RULES, blurEffect: en(TAB_BLUR_EFFECTS) }

/** The order of the checks, which decides which problem is reported. The order of the rules is that of the form. */
const CHECKED_FIRST = [
  'style',
  'position',
  'activeColor',
  'inactiveColor',
  'badgeColor',
  'badgeTextColor',
  'minimizeOnScroll',
  'selectedTint',
  'cartAccessory',
  'searchSeparate',
  'minimizeBehavior',
  'sidebar',
  'labelMode',
  'blurEffect',
  'shadowColor',
  'indicatorColor',
  'rippleColor',
  'indicatorEnabled',
  'popToTopOnLeave',
  'glassInteractive',
] as const

const MESSAGES: ValidationMessages = {
  settings: {
    selectedTint: '{at} must be {either}.',
    glassStyle: '{at} must be {either}.',
    sfSymbol: '{at} must be an SF Symbol name such as "bag.fill".',
    sfSymbolActive: '{at} must be an SF Symbol name such as "bag.fill".',
    badge: '{at} must be a short word of at most {max} characters, such as "New".',
  },
}

function settingsProblem(settings: JsonRecord): ValidationMessage {
  const options = { first: CHECKED_FIRST, messages: MESSAGES }
  return findValidationError(VALIDATED_RULES, settings, 'tabBar', options) ?? tabsProblem(settings.tabs)
}

function tabsProblem(tabs: unknown): ValidationMessage {
  if (tabs === undefined) return null
  if (!Array.isArray(tabs)) return 'tabBar.tabs must be a list.'
  if (tabs.length > LIMITS.maxTabs) return `A tab bar can have at most ${LIMITS.maxTabs} tabs.`
  for (const [index, tab] of tabs.entries()) {
    const path = `tabBar.tabs[${index}]`
    const problem = isRecord(tab)
      ? findValidationError(TAB_ITEM_RULES, tab, path, { messages: MESSAGES })
      : `${path} must be an object.`
    if (problem !== null) return problem
  }
  return null
}
