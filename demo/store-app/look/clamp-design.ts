import { BUTTONS_RULE } from '#shared/looks/buttons'
import { CARD_LAYOUT_RULES } from '#shared/looks/card-layout'
import { ADD_BUTTON_OBJ, CARD_RULE } from '#shared/looks/card-look'
import { CART_SECTIONS_RULE, ITEM_CARD_RULE } from '#shared/looks/cart'
import { EMPTY_PAGES, EMPTY_RULE } from '#shared/looks/empty-state'
import { DROP_BANNER_RULE } from '#shared/looks/offer-banner'
import { ORDER_CARD_RULE } from '#shared/looks/orders'
import { PAGE_PADDING_VALUE_RULE } from '#shared/looks/page'
import { PRODUCT_PAGE_RULES } from '#shared/looks/product-page'
import { TILES_RULE } from '#shared/looks/profile'
import { type GroupRule, obj, type Rule } from '#shared/looks/rules'
import { AUTH_RULE } from '#shared/looks/sign-in'
import { TAB_BAR_RULES, TAB_SURFACE_RULES } from '#shared/looks/tab-bar'
import { TYPOGRAPHY_RULE } from '#shared/looks/text'
import { HEADER_RULE, SEARCH_RULE } from '#shared/looks/top-bar'
import { getOwn, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import { LOOK_PAGES } from '#theme/looks/rules/limits'
import { parseNumberByRule } from './saved-values'

const createPageRules = (pages: readonly string[], rule: Rule) => Object.fromEntries(pages.map((page) => [page, rule]))

/** The schema of product card settings, for the whole app or for a single category. */
export const PRODUCT_CARD_SCHEMA = obj<Rule>({ ...CARD_LAYOUT_RULES, ...CARD_RULE.keys, addButton: ADD_BUTTON_OBJ })

/** The schema of a design's appearance settings, with the structure in which they are saved. */
const DESIGN_SCHEMA = obj<Rule>({
  header: obj<Rule>({ ...HEADER_RULE.keys, dropBanner: DROP_BANNER_RULE }),
  search: SEARCH_RULE,
  tabBar: obj<Rule>({ ...TAB_BAR_RULES, ...TAB_SURFACE_RULES }),
  typography: TYPOGRAPHY_RULE,
  cards: PRODUCT_CARD_SCHEMA,
  buttons: BUTTONS_RULE,
  pages: obj<Rule>(createPageRules(LOOK_PAGES, obj<Rule>({ header: HEADER_RULE, padding: PAGE_PADDING_VALUE_RULE }))),
  screens: obj<Rule>({
    ...createPageRules(EMPTY_PAGES, obj<Rule>({ empty: EMPTY_RULE })),
    ...createPageRules(['login', 'register'], AUTH_RULE),
    ...createPageRules(['productDetails', 'productModal'], PRODUCT_PAGE_RULES),
    cart: obj<Rule>({ itemCard: ITEM_CARD_RULE, sections: CART_SECTIONS_RULE, empty: EMPTY_RULE }),
    orders: obj<Rule>({ card: ORDER_CARD_RULE, empty: EMPTY_RULE }),
    profile: obj<Rule>({ tiles: TILES_RULE }),
  }),
})

/** Returns a design's appearance settings, with each number limited to its allowed range. */
export const clampDesign = (saved: unknown): JsonRecord => clampSettings(DESIGN_SCHEMA, recordOrEmpty(saved))

/** Limits the numbers in a group of settings to their allowed ranges. */
export function clampSettings({ keys }: GroupRule<Rule>, saved: JsonRecord): JsonRecord {
  const entries = Object.entries(saved).map(([key, value]) => {
    const rule = getOwn(keys, key)
    if (rule?.k === 'num') return [key, parseNumberByRule(value, rule)]
    return [key, rule?.k === 'obj' && isRecord(value) ? clampSettings(rule, value) : value]
  })
  return Object.fromEntries(entries)
}
