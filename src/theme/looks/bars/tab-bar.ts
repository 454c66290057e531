import { DesignError } from '#shared/design-error'
import { isHttpsAddress } from '#shared/designer/values'
import { json, obj, type Rule } from '#shared/looks/rules'
import { TAB_BAR } from '#shared/looks/tab-bar'
import { isRecord, type JsonRecord, listOr, mergeRecords, recordOr, textOr } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { labelModeNotes, shownTabs } from '../../operations/bottom-tabs'
import { checkDeadDesignKeys } from '../../operations/retired-keys'
import { TAB_SURFACE_KEYS, TAB_SURFACE_RULES } from '../built-in-pages/screen-rules'
import { checkTabBarSurface } from '../built-in-pages/tab-bar-surface'
import { checkKeepOnPages } from '../cards/keep-on-pages'
import { ignoredNotes } from '../rules/ignored-settings'
import { mergePatch } from '../rules/merge-patch'
import { choiceProblem, firstProblem, oneOfProblem, type Problem, settingProblem } from '../rules/problems'
import { LIMITS } from '../rules/tables'
import { copyWithDesign, done, recordIn, takeOver, withNotes } from '../writer'

/** All that the Designer's form offers. The tabs themselves have a form of their own. */
export const TAB_BAR_RULE = obj<Rule>({
  ...TAB_BAR,
  ...TAB_SURFACE_RULES,
  keepOnPages: json(
    'a list of pages pushed above the tabs that keep the bar, e.g. ["category","productDetails"] (null puts it back to the default)',
  ),
})

/** What older iPhones can lay behind their own tab bar. */
export const TAB_BLUR_EFFECTS: readonly string[] = [
  'none',
  'systemDefault',
  'extraLight',
  'light',
  'dark',
  'regular',
  'prominent',
  'systemUltraThinMaterial',
  'systemThinMaterial',
  'systemMaterial',
  'systemThickMaterial',
  'systemChromeMaterial',
  'systemUltraThinMaterialLight',
  'systemThinMaterialLight',
  'systemMaterialLight',
  'systemThickMaterialLight',
  'systemChromeMaterialLight',
  'systemUltraThinMaterialDark',
  'systemThinMaterialDark',
  'systemMaterialDark',
  'systemThickMaterialDark',
  'systemChromeMaterialDark',
]

/** The tabs of an app for which none were set up. */
const DEFAULT_TABS = [
  { id: 'home', type: 'screen', screen: 'Home', label: 'Home', icon: 'home-outline' },
  { id: 'categories', type: 'screen', screen: 'Categories', label: 'Shop', icon: 'grid-outline' },
  { id: 'search', type: 'screen', screen: 'Search', label: 'Search', icon: 'search-outline' },
  { id: 'cart', type: 'screen', screen: 'Cart', label: 'Cart', icon: 'cart-outline' },
  { id: 'account', type: 'screen', screen: 'Profile', label: 'Account', icon: 'person-outline' },
]

/** What has a check of its own, which also knows what null means there. */
const CHECKED_APART: readonly string[] = [...TAB_SURFACE_KEYS, 'keepOnPages']

/** Lays the given settings over those of the tab bar; null clears one. The bar is switched on by it. */
export function setTabBar(theme: StoreTheme, patch: JsonRecord): DesignResult {
  if (!isRecord(patch) || Object.keys(patch).length === 0) {
    throw new DesignError('patch must be an object of tab bar settings.')
  }
  const plain = Object.entries(patch).filter(([key]) => !CHECKED_APART.includes(key))
  const isCleared = ([key, value]: [string, unknown]) => value === null && key !== 'tabs'
  const settings = Object.fromEntries(plain.filter((entry) => !isCleared(entry)))
  checkDeadDesignKeys('tabBar', settings)
  const problem = settingsProblem(settings)
  if (problem !== null) throw new DesignError(problem)
  const surface = checkTabBarSurface(theme, patch)
  const pages = patch.keepOnPages === undefined ? {} : { keepOnPages: checkKeepOnPages(patch.keepOnPages) }

  const next = copyWithDesign(theme)
  const bar = mergeRecords(recordOr(next.design.tabBar), settings)
  for (const [key, value] of [...plain.filter(isCleared), ...Object.entries({ ...surface, ...pages })]) {
    if (value === null) delete bar[key]
    else bar[key] = isRecord(value) ? mergePatch({}, value) : value
  }
  const legacyBar = recordIn(recordIn(next, 'navigation'), 'bottomTabBar')
  const hasTabs = [bar.tabs, legacyBar.tabs].some((tabs) => listOr(tabs).length > 0)
  if (!hasTabs) bar.tabs = structuredClone(DEFAULT_TABS)
  next.design.tabBar = bar
  legacyBar.enabled = true
  takeOver(legacyBar.style, bar, Object.keys(patch))
  const notes = [
    ...idleNotes(next, bar, settings),
    ...(settings.labelMode === undefined ? labelModeNotes(next, settings.showLabels) : []),
    ...ignoredNotes(TAB_BAR_RULE, settings, 'tabBar', ['blurEffect', 'iconSize', 'margin', 'showLabels', 'tabs']),
  ]
  return done(next, 'Bottom tabs', withNotes('Updated the tab bar', notes), 'tabs')
}

/** What only the phone's own bar has, which is drawn wherever no other style is chosen. */
const NATIVE_ONLY = [
  'minimizeOnScroll',
  'minimizeBehavior',
  'selectedTint',
  'cartAccessory',
  'searchSeparate',
  'sidebar',
  'blurEffect',
]

/** What is saved but shows nothing as the bar stands. */
function idleNotes(theme: StoreTheme, { style = 'native' }: JsonRecord, settings: JsonRecord): string[] {
  const idle =
    style === 'native' ? [] : NATIVE_ONLY.filter((key) => settings[key] !== undefined && settings[key] !== false)
  const tabs = shownTabs(theme)
  const isNew = settings.style !== undefined || settings.tabs !== undefined
  const unseen = isNew ? tabs.filter(({ type }) => type === 'product' || type === 'category') : []
  const hasSearch = tabs.some((tab) => /^search$/i.test(textOr(tab.screen) || textOr(tab.id)))
  return [
    ...(idle.length > 0 ? [`${idle.join(', ')} shows only with style native, and the bar has ${style}.`] : []),
    ...(style === 'native' && unseen.length > 0
      ? [
          `The phone's own bar (style native) leaves out tabs of type product or category, here ${unseen.map(({ label, id }) => label ?? id).join(', ')}: choose another style, or a tab of type screen.`,
        ]
      : []),
    ...(settings.searchSeparate === true && !hasSearch
      ? ['searchSeparate shows nothing until the bar has a tab with screen Search: add one with tabs.']
      : []),
  ]
}

function settingsProblem(settings: JsonRecord): Problem {
  const path = 'tabBar'
  const first = (...keys: (keyof typeof TAB_BAR)[]) =>
    firstProblem(keys, (key) => settingProblem(TAB_BAR, settings, key, path))
  return (
    first('style', 'position', 'activeColor', 'inactiveColor', 'badgeColor', 'badgeTextColor', 'minimizeOnScroll') ??
    choiceProblem(settings, 'selectedTint', TAB_BAR.selectedTint.values, path) ??
    first('cartAccessory', 'searchSeparate', 'minimizeBehavior', 'sidebar', 'labelMode') ??
    oneOfProblem(settings, 'blurEffect', TAB_BLUR_EFFECTS, path) ??
    first('shadowColor', 'indicatorColor', 'rippleColor', 'indicatorEnabled', 'popToTopOnLeave', 'glassInteractive') ??
    choiceProblem(settings, 'glassStyle', TAB_BAR.glassStyle.values, path) ??
    first('glassTint') ??
    tabsProblem(settings.tabs)
  )
}

function tabsProblem(tabs: unknown): Problem {
  if (tabs === undefined) return null
  if (!Array.isArray(tabs)) return 'tabBar.tabs must be a list.'
  if (tabs.length > LIMITS.maxTabs) return `A tab bar can have at most ${LIMITS.maxTabs} tabs.`
  return firstProblem(Object.keys(tabs), (index) => tabProblem(tabs[Number(index)], `tabBar.tabs[${index}]`))
}

/** A name of the iPhone's own symbols: groups of letters and digits, joined by single dots. */
const SF_SYMBOL = /^(?=.{1,60}$)[a-z\d]+(?:\.[a-z\d]+)*$/

function tabProblem(tab: unknown, path: string): Problem {
  if (!isRecord(tab)) return `${path} must be an object.`
  const wrong = (keys: string[], fits: (value: unknown) => boolean) =>
    keys.find((key) => tab[key] !== undefined && !fits(tab[key]))
  const picture = wrong(['iconImageUrl', 'activeIconImageUrl'], isHttpsAddress)
  if (picture) return `${path}.${picture} must be an https URL.`
  const symbol = wrong(['sfSymbol', 'sfSymbolActive'], (name) => typeof name === 'string' && SF_SYMBOL.test(name))
  if (symbol) return `${path}.${symbol} must be an SF Symbol name such as "bag.fill".`
  const isShortWord = (word: unknown) => typeof word === 'string' && word.trim() !== '' && word.trim().length <= 4
  return wrong(['badge'], isShortWord)
    ? `${path}.badge must be a short word of at most 4 characters, such as "New".`
    : null
}
