import { DesignError } from '#shared/design-error'
import { en, json, obj, type Rule } from '#shared/looks/rules'
import {
  TAB_BAR_RULES,
  TAB_BLUR_EFFECTS,
  TAB_ITEM_RULES,
  TAB_SURFACE_KEYS,
  TAB_SURFACE_RULES,
} from '#shared/looks/tab-bar'
import { isRecord, type JsonRecord, listOrEmpty, mergeRecords, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { getAppTabs, getLabelModeNotes } from '../../operations/bottom-tabs'
import { checkDeadDesignKeys } from '../../operations/retired-keys'
import { findValidationError, type ValidationMessage, type ValidationMessages } from '../rules/check'
import { getIgnoredSettingNotes } from '../rules/ignored-settings'
import { LIMITS } from '../rules/limits'
import { mergePatch } from '../rules/merge-patch'
import { appendNotes, copyThemeWithDesign, done, ensureRecord, updateLegacyRecord } from '../writer'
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
  const surface = checkTabBarSurface(theme, patch)
  const keepOnPages = patch.keepOnPages === undefined ? undefined : checkKeepOnPages(patch.keepOnPages)

  const next = copyThemeWithDesign(theme)
  const bar = mergeRecords(recordOrEmpty(next.design.tabBar), settings)
  if (keepOnPages !== undefined) bar.keepOnPages = keepOnPages
  // Replace surface settings whole, such as the shadow. `mergePatch` removes the nulls in a new shadow.
  for (const [key, value] of Object.entries(surface)) bar[key] = isRecord(value) ? mergePatch({}, value) : value
  for (const key of clearedKeys) delete bar[key]
  next.design.tabBar = bar
  enableTabBar(next, bar, Object.keys(patch))

  const notes = [
    ...ineffectiveNotes(next, bar, settings),
    ...(settings.labelMode === undefined ? getLabelModeNotes(next, settings.showLabels) : []),
    ...getIgnoredSettingNotes(TAB_BAR_RULE, settings, 'tabBar', {
      alsoSupported: ['blurEffect', 'iconSize', 'margin', 'showLabels', 'tabs'],
    }),
  ]
  return done(next, 'Bottom tabs', appendNotes('Updated the tab bar', notes), 'tabs')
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

/** Settings that only work with the phone's native tab bar, which is the default style. */
const NATIVE_ONLY = [
  'minimizeOnScroll',
  'minimizeBehavior',
  'selectedTint',
  'cartAccessory',
  'searchSeparate',
  'sidebar',
  'blurEffect',
]

/** Returns notes about changed settings that are saved but have no effect on the tab bar. */
function ineffectiveNotes(theme: StoreTheme, bar: JsonRecord, change: JsonRecord): string[] {
  const { style = 'native' } = bar
  const notes: string[] = []
  const tabs = getAppTabs(theme)
  if (style !== 'native') {
    const ignoredKeys = NATIVE_ONLY.filter((key) => change[key] !== undefined && change[key] !== false)
    if (ignoredKeys.length > 0) notes.push(`${ignoredKeys.join(', ')} needs style native, but the bar has ${style}.`)
  } else if (change.style !== undefined || change.tabs !== undefined) {
    const hiddenTabs = tabs.filter(({ type }) => type === 'product' || type === 'category')
    const names = hiddenTabs.map(({ label, id }) => label ?? id).join(', ')
    if (hiddenTabs.length > 0) {
      notes.push(
        `The native bar does not show tabs of type product or category (${names}): choose another style, or a tab of type screen.`,
      )
    }
  }
  const hasSearch = tabs.some((tab) => /^search$/i.test(stringOrEmpty(tab.screen) || stringOrEmpty(tab.id)))
  if (change.searchSeparate === true && !hasSearch) {
    notes.push('searchSeparate needs a tab with screen Search: add one with tabs.')
  }
  return notes
}

/** The settings to validate. `recentOrderStrip` is saved without validation. */
const { recentOrderStrip, ...VALIDATED_RULES } = { ...TAB_BAR_RULES, blurEffect: en(TAB_BLUR_EFFECTS) }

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
  return findValidationError(VALIDATED_RULES, settings, 'tabBar', { messages: MESSAGES }) ?? tabsProblem(settings.tabs)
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
