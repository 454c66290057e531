import { getPath } from '#shared/designer/schema'
import { PRODUCT_PAGE_RULES } from '#shared/looks/product-page'
import { type JsonRecord, recordOrEmpty } from '#shared/records'
import { INVALID_COLOR_MESSAGE, type ValidationMessages, validateValue } from '../rules/check'
import { PRODUCT_PAGE_VALIDATORS } from './section-rules'

/** The product page, and the quick view: a sheet that opens from a product card. */
export const PRODUCT_PAGE_TARGETS = ['productDetails', 'productModal'] as const

/** The settings of the product page. */
export const PAGE_KEYS: readonly string[] = Object.keys(PRODUCT_PAGE_RULES.keys)

/** Settings that also apply to the quick view. The first word of each entry is the setting's path. */
export const QUICK_VIEW_HONOURS: readonly string[] = [
  'images (every gallery option)',
  'hidden',
  'text.title',
  'text.price',
  'text.comparePrice',
  'price.strike',
  'content.readMore',
  'buyBar (bar, button and labels)',
  'quantity',
]

/** Settings that the quick view doesn't support yet: their paths, and their names in messages. */
export const QUICK_VIEW_IGNORES: Readonly<Record<string, string>> = {
  order: 'order',
  sections: 'per-section styles and titles',
  padding: 'padding',
  background: 'background',
  'text.sectionTitle': 'text.sectionTitle',
  'text.body': 'text.body',
  'price.layout': 'price.layout',
  'price.showDiscount': 'price.showDiscount',
  badges: 'badges',
  variations: 'variation styles',
  'content.mode': 'content mode (accordion / tabs)',
  'content.sections': 'content.sections',
  'content.accordion': 'accordion options',
  'content.tabs': 'tab options',
  'content.panels': 'info panels',
  trustBadges: 'trust badges',
  recommendations: 'recommendations',
}

const MESSAGES: ValidationMessages = {
  color: INVALID_COLOR_MESSAGE,
  locked: 'the product page design never changes them',
  validators: PRODUCT_PAGE_VALIDATORS,
}

/** Validates settings of the product page. Returns the value to store and all problems. */
export function checkProductPage(
  raw: unknown,
  { patch = true, path = 'patch' }: { patch?: boolean; path?: string } = {},
): { value: JsonRecord; errors: string[] } {
  const errors: string[] = []
  const value = validateValue(PRODUCT_PAGE_RULES, raw, path, { problems: errors, isPatch: patch, messages: MESSAGES })
  return { value: recordOrEmpty(value), errors }
}

export function ignoredByQuickView(spec: JsonRecord): string[] {
  return Object.entries(QUICK_VIEW_IGNORES).flatMap(([path, label]) => (getPath(spec, path) === undefined ? [] : label))
}
