import { contrast } from '#shared/colors'
import { getPath } from '#shared/designer/schema'
import { BUTTONS_RULE } from '#shared/looks/buttons'
import { CART_SECTIONS_RULE, ITEM_CARD_RULE } from '#shared/looks/cart'
import { ruleDoc } from '#shared/looks/describe'
import { EMPTY_PAGES, EMPTY_RULE } from '#shared/looks/empty-state'
import { SKELETON_RULE } from '#shared/looks/loading'
import { COMMON_STATUSES, ORDER_CARD_RULE, ORDER_STATUSES_RULE, STATUS_ONE } from '#shared/looks/orders'
import { TILES_RULE } from '#shared/looks/profile'
import { obj, type Rule } from '#shared/looks/rules'
import { AUTH_KEYS, AUTH_RULE } from '#shared/looks/sign-in'
import { TAB_SURFACE_KEYS, TAB_SURFACE_RULES } from '#shared/looks/tab-bar'
import { getOwn, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { TAB_BAR_ERROR_MESSAGES } from '../bars/tab-bar-surface'
import { type ValidationState, validateValue } from '../rules/check'
import { formatContrastRatio } from '../rules/colors'
import { createErrorFinding, createWarningFinding, type ReviewFinding } from '../rules/finding'
import { buttonProblems, getThemeColor, lookAlikeStatuses, statusProblems, surfaceProblems } from '../rules/readability'
import { ensureRecord, isNonEmptyRecord } from '../writer'
import { PAGE_VALIDATION_MESSAGES } from './page-messages'

/** Appearance settings to summarize: their paths in `design`, and their rules. */
const PARTS: readonly [string, Rule][] = [
  ['buttons', BUTTONS_RULE],
  ['skeleton', SKELETON_RULE],
  ['screens.profile.tiles', TILES_RULE],
  ['screens.cart.itemCard', ITEM_CARD_RULE],
  ['screens.orders.card', ORDER_CARD_RULE],
  ...EMPTY_PAGES.map((page): [string, Rule] => [`screens.${page}.empty`, EMPTY_RULE]),
  ['orderStatus', ORDER_STATUSES_RULE],
]

const MAX_IGNORED = 20

/** Returns the screens' saved appearance settings, and values that the app ignores; undefined if there are none. */
export function summarizeScreenLook(theme: StoreTheme): JsonRecord | undefined {
  const { summary, ignoredByApp } = savedLooks(theme)
  if (!isNonEmptyRecord(summary)) return undefined
  return ignoredByApp.length > 0 ? { ...summary, ignoredByApp } : summary
}

function savedLooks(theme: StoreTheme): { summary: JsonRecord; ignoredByApp: string[] } {
  const summary: JsonRecord = {}
  // Values are reported as saved: they are only validated to collect the problems in `check`.
  const check: ValidationState = { problems: [], isPatch: false, messages: PAGE_VALIDATION_MESSAGES }
  for (const [path, rule] of PARTS) {
    const saved = getPath(theme.design, path)
    if (saved === undefined) continue
    addAtPath(summary, path, saved)
    validateValue(rule, saved, path, check)
  }
  for (const page of ['login', 'register']) {
    const saved = pickKeys(getPath(theme.design, `screens.${page}`), AUTH_KEYS)
    if (!isNonEmptyRecord(saved)) continue
    ensureRecord(summary, 'screens')[page] = saved
    validateValue(AUTH_RULE, saved, `screens.${page}`, check)
  }
  const surface = pickKeys(getPath(theme.design, 'tabBar'), TAB_SURFACE_KEYS)
  if (isNonEmptyRecord(surface)) {
    summary.tabBarSurface = surface
    const tabBarCheck = { ...check, messages: TAB_BAR_ERROR_MESSAGES }
    for (const [key, value] of Object.entries(surface)) {
      validateValue(TAB_SURFACE_RULES[key] as Rule, value, `tabBar.${key}`, tabBarCheck)
    }
  }
  return { summary, ignoredByApp: check.problems.slice(0, MAX_IGNORED) }
}

/** Stores a value at a dotted path such as `screens.cart.itemCard`. Creates missing records. */
function addAtPath(record: JsonRecord, path: string, value: unknown): void {
  const names = path.split('.')
  const key = names.pop() ?? ''
  let parent = record
  for (const name of names) parent = ensureRecord(parent, name)
  parent[key] = value
}

/** Describes the appearance settings of all screens for the assistant: allowed values, and where they are saved. */
export function describeScreenLook(): JsonRecord {
  const part = (where: string, rule: Rule) => ({ where, keys: ruleDoc(rule) })
  return {
    colours:
      'every colour is #hex, rgb(a), transparent, or a theme-aware pair { light, dark } (the app picks the side for the theme; a missing side falls back to the other). Surfaces (tab bar, cards, skeleton) must fit the light/dark mode; labels must read.',
    buttons: part('design.buttons (set_buttons)', BUTTONS_RULE),
    orderStatus: {
      ...part('design.orderStatus (set_order_status_look)', ORDER_STATUSES_RULE),
      each: ruleDoc(STATUS_ONE),
      common: COMMON_STATUSES,
    },
    tabBarSurface: part('design.tabBar (set_tab_bar, next to style and colours)', obj(TAB_SURFACE_RULES)),
    skeleton: part('design.skeleton (set_skeleton)', SKELETON_RULE),
    profileTiles: part('design.screens.profile.tiles (set_profile_tiles)', TILES_RULE),
    authScreens: part(
      'design.screens.login and design.screens.register (set_auth_screens; register follows login key by key)',
      AUTH_RULE,
    ),
    cartItemCard: part('design.screens.cart.itemCard (set_cart_item_card)', ITEM_CARD_RULE),
    cartSections: part(
      'design.screens.cart.sections (set_cart_sections); every section is on unless switched off',
      CART_SECTIONS_RULE,
    ),
    orderCard: part('design.screens.orders.card (set_order_card; Orders and Order detail)', ORDER_CARD_RULE),
    emptyState: part(`design.screens.<${EMPTY_PAGES.join('|')}>.empty (set_empty_state)`, EMPTY_RULE),
    rules:
      "Unset keys keep the app as it is today. null clears a key; clear: true resets a part. Checkout and payment are never touched (their buttons and screens keep the app look). Empty-state words that promise an offer, price, delivery, returns or a guarantee need the merchant's own words (merchantWords: true).",
  }
}

/** Returns design problems of the app's screens, such as unreadable buttons and order statuses. */
export function screenLookFindings(theme: StoreTheme): ReviewFinding[] {
  return [
    ...mainButtonFindings(theme),
    ...statusFindings(theme),
    ...surfaceFindings(theme),
    ...emptyStateFindings(theme),
    ...savedLooks(theme).ignoredByApp.map((problem) =>
      createWarningFinding(
        'all',
        `Saved but dropped by the app: ${problem}`,
        'Set it again with the matching set_* tool (it shows the allowed values), or clear it.',
      ),
    ),
  ]
}

function mainButtonFindings(theme: StoreTheme): ReviewFinding[] {
  const button = getPath(theme, 'design.buttons.primary')
  if (isRecord(button)) {
    return buttonProblems(button, theme, 'primary').map((problem) =>
      createErrorFinding(
        'all',
        `The main button: ${problem.replace('primary: ', '')}`,
        'set_buttons primary with a fill and label that read (4.5:1), or style filled with the theme primary.',
      ),
    )
  }
  const primary = getThemeColor(theme, 'primary')
  const label = getThemeColor(theme, 'onPrimary') ?? '#ffffff'
  const ratio = contrast(label, primary)
  if (ratio === null || ratio >= 4.5) return []
  return [
    createErrorFinding(
      'all',
      `The main buttons (Save, Sign in, Retry, empty-state buttons) draw ${label} on the primary ${primary}: ${formatContrastRatio(ratio)} to 1.`,
      `set_buttons primary { textColor } that reads on ${primary} (the app then keeps it readable), or set_app_theme with a deeper primary.`,
    ),
  ]
}

function statusFindings(theme: StoreTheme): ReviewFinding[] {
  const statuses = getPath(theme, 'design.orderStatus')
  const untouchedFindings =
    isRedesigned(theme) && !isNonEmptyRecord(statuses)
      ? [
          createWarningFinding(
            'orders',
            "Order status chips still use the app's default colours (green, amber, red, blue) while the rest of the app was redesigned.",
            'set_order_status_look with the palette: completed / delivered in the success or accent colour, processing / shipped in the primary, on-hold / pending in a warm amber of the palette, cancelled / failed / refunded in the danger colour; pairs { light, dark } when the app switches modes.',
          ),
        ]
      : []
  return [
    ...untouchedFindings,
    ...lookAlikeStatuses(statuses).map((problem) =>
      createWarningFinding(
        'orders',
        problem,
        "set_order_status_look with clearly different hues for pending (amber), processing (blue), shipped or out for delivery (teal), completed (green), cancelled (red): in the palette's own tones, but not all one colour family.",
      ),
    ),
    ...statusProblems(statuses, theme).map((problem) =>
      createWarningFinding('orders', problem, 'set_order_status_look with a colour that reads on the order card.'),
    ),
  ]
}

/** Surfaces of built-in screens whose colour must match the colour mode of the page. `path` is relative to `design`. */
const SCREEN_SURFACES = [
  {
    path: 'screens.cart.itemCard.backgroundColor',
    name: 'cart item card backgroundColor',
    page: 'cart',
    tool: 'set_cart_item_card',
  },
  {
    path: 'screens.orders.card.backgroundColor',
    name: 'order card backgroundColor',
    page: 'orders',
    tool: 'set_order_card',
  },
  { path: 'skeleton.baseColor', name: 'skeleton baseColor', page: 'all', tool: 'set_skeleton' },
]

function surfaceFindings(theme: StoreTheme): ReviewFinding[] {
  return SCREEN_SURFACES.flatMap(({ path, name, page, tool }) =>
    surfaceProblems(getPath(theme.design, path), name, theme, page === 'all' ? undefined : page).map((problem) =>
      createErrorFinding(page, `The ${problem}`, `${tool} with a colour of the page mode, or a pair { light, dark }.`),
    ),
  )
}

function emptyStateFindings(theme: StoreTheme): ReviewFinding[] {
  const untouchedPages = EMPTY_PAGES.filter((page) => !isNonEmptyRecord(getPath(theme, `design.screens.${page}.empty`)))
  const [first] = untouchedPages
  if (first === undefined || !isRedesigned(theme)) return []
  return [
    createWarningFinding(
      first,
      `The empty states of ${untouchedPages.join(', ')} are still the app's plain icon and words while the rest of the app was redesigned.`,
      'set_empty_state per page with a picture in the new style (create_poster kind icon or hero, or one from list_media) and plain, friendly words (no offers unless the merchant gave them).',
    ),
  ]
}

/** Whether the design has been customised: with a festival, product cards or a background. */
function isRedesigned({ design }: StoreTheme): boolean {
  const { header, background, pages, cards } = recordOrEmpty(design)
  const backgrounds = [background, ...Object.values(recordOrEmpty(pages)).map((page) => recordOrEmpty(page).background)]
  return (
    isRecord(recordOrEmpty(header).festive) ||
    isRecord(cards) ||
    backgrounds.some((background) => background !== undefined && background !== null)
  )
}

function pickKeys(record: unknown, keys: readonly string[]): JsonRecord {
  const entries = keys.map((key) => [key, getOwn(recordOrEmpty(record), key)])
  return Object.fromEntries(entries.filter(([, value]) => value !== undefined))
}
