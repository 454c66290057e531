import { filterRecords, isRecord, type JsonRecord, recordOrEmpty, stringOrEmpty, tryParseJson } from '#shared/records'
import type { ToolName } from '../../src/main/assistant/tool-list/tool-list'
import type { AgentStep, ToolResult } from './script'

/** The page that a tool changes, if the tool's arguments don't name one. */
const PAGE_BY_TOOL: Readonly<Partial<Record<ToolName, string>>> = {
  add_block: 'home',
  add_layout_block: 'home',
  update_block: 'home',
  move_block: 'home',
  remove_block: 'home',
  add_sponsor_banner: 'home',
  add_category_showcase: 'home',
  set_section_style: 'home',
  set_festive_header: 'home',
  set_drop_banner: 'home',
  theme_from_banner: 'home',
  set_product_page: 'productDetails',
  set_cart_item_card: 'cart',
  set_cart_sections: 'cart',
  set_order_card: 'orders',
  set_order_status_look: 'orders',
  set_profile_tiles: 'profile',
  set_auth_screens: 'login',
  set_category_grid: 'category',
  place_category_block: 'category',
}

/**
 * Pages that the phone opens under another name. Only the shopper who placed an order can open its page, so the list of
 * orders is opened instead.
 */
const PHONE_PAGE_NAMES: Readonly<Record<string, string>> = { category: 'categoryPage', orderDetail: 'orders' }
const UNAVAILABLE_PAGES = ['saleBanner', 'checkout', 'custom']

/** Returns the page that shows a change. Undefined if all pages do, or if the phone can't open the page. */
export function getChangedPage(tool: ToolName, { page, screen, scope, categoryId }: JsonRecord): string | undefined {
  const ofScope = isRecord(scope) ? scope.page : undefined
  const named = [page, screen, ofScope, categoryId !== undefined && 'category']
    .map(stringOrEmpty)
    .find((name) => name !== '')
  const changed = named ?? PAGE_BY_TOOL[tool]
  if (changed === undefined || UNAVAILABLE_PAGES.includes(changed)) return undefined
  return PHONE_PAGE_NAMES[changed] ?? changed
}

/**
 * Opens a page on the phone, using the first product or category where the page needs one. Returns false if that fails,
 * for example because the phone can't be controlled.
 */
export async function* openPageOnPhone(page: string): AsyncGenerator<AgentStep, boolean, ToolResult | undefined> {
  const needs = { productDetails: 'products', categoryPage: 'categories' }[page]
  const catalogue = needs ? yield { call: 'get_catalog' } : undefined
  const [first] = needs ? filterRecords(recordOrEmpty(tryParseJson(catalogue?.text ?? ''))[needs]) : []
  const ids = needs === 'products' ? { productId: first?.id } : needs ? { categoryId: first?.id } : {}
  const seen = yield { call: 'see_preview', with: { page, ...ids } }
  return seen !== undefined && !seen.failed && !seen.missing
}
