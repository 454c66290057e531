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
  const namedPage = stringOrEmpty(page) || stringOrEmpty(screen) || stringOrEmpty(isRecord(scope) && scope.page)
  const changedPage = namedPage || (categoryId === undefined ? PAGE_BY_TOOL[tool] : 'category')
  if (changedPage === undefined || UNAVAILABLE_PAGES.includes(changedPage)) return undefined
  return PHONE_PAGE_NAMES[changedPage] ?? changedPage
}

/**
 * Opens a page on the phone, using the first product or category where the page needs one. Returns false if that fails,
 * for example because the phone can't be controlled.
 */
export async function* openPageOnPhone(page: string): AsyncGenerator<AgentStep, boolean, ToolResult | undefined> {
  const target: JsonRecord = { page }
  if (page === 'productDetails' || page === 'categoryPage') {
    const result = yield { call: 'get_catalog' }
    const { products, categories } = recordOrEmpty(tryParseJson(result?.text ?? ''))
    if (page === 'productDetails') target.productId = filterRecords(products)[0]?.id
    else target.categoryId = filterRecords(categories)[0]?.id
  }
  const preview = yield { call: 'see_preview', with: target }
  return preview !== undefined && !preview.failed && !preview.missing
}
