import { formatNumberRange, ruleDoc } from '#shared/looks/describe'
import { CONTENT_SECTIONS, PRODUCT_PAGE_RULES } from '#shared/looks/product-page'
import type { GroupRule, Rule } from '#shared/looks/rules'
import { QUICK_VIEW_HONOURS, QUICK_VIEW_IGNORES } from './product-rules'
import { PRODUCT_SECTIONS } from './section-rules'

/** Describes all settings of the product page for the assistant: allowed values, defaults and meaning. */
export function describeProductPage() {
  return {
    where:
      'design.screens.productDetails (product page) and design.screens.productModal (quick view: starts from productDetails, its own keys win part by part). Set with set_product_page.',
    keys: ruleDoc(PRODUCT_PAGE_RULES),
    sections: PRODUCT_SECTIONS,
    contentSections: CONTENT_SECTIONS,
    quickViewHonours: QUICK_VIEW_HONOURS,
    quickViewIgnores: Object.values(QUICK_VIEW_IGNORES),
    rules:
      'Unset keys keep the app as it is today. null clears a key. Never hidden: variations, groupedProducts. Checkout and payment are locked. Trust badge and panel words come only from the merchant (merchantWords: true).',
  }
}

/** Returns a list of all settings in one line, with their ranges and options. */
export function describeProductPageSettings(): string {
  return (
    keyList(PRODUCT_PAGE_RULES)
      // Join `height` and `aspectRatio` with "or", since only one of them takes effect.
      .replace(', aspectRatio', ' or aspectRatio')
  )
}

/** Lists the settings of a group with their values. Several colours are summarised as "colours". */
function keyList({ keys }: GroupRule<Rule>): string {
  const names = Object.keys(keys)
  const [first, ...others] = Object.values(keys)
  const haveSameRule = others.length > 0 && others.every((rule) => rule === first)
  if (first && haveSameRule) {
    const separator = first.k === 'obj' ? ':' : ''
    return names.join(', ') + separator + valuesOf(first)
  }
  const colors = names.filter((name) => keys[name]?.k === 'color')
  const hasSelectedColors = colors.some((color) => color.startsWith('selected'))
  const colorSummary = hasSelectedColors ? 'colours (+selected*)' : 'colours'
  const settings: string[] = []
  for (const [name, rule] of Object.entries(keys)) {
    if (rule.k !== 'color' || colors.length === 1) settings.push(name + valuesOf(rule))
    // The summary takes the place of the first colour.
    else if (name === colors[0]) settings.push(colorSummary)
  }
  return settings.join(', ')
}

function valuesOf(rule: Rule): string {
  switch (rule.k) {
    case 'num':
      return ` ${formatNumberRange(rule)}`
    case 'enum':
      return ` ${rule.brief ?? rule.values.join('|')}`
    case 'text':
      return ` (${rule.max} chars)`
    case 'obj':
      return ` { ${keyList(rule)} }`
    case 'custom':
      return ` ${rule.brief ?? ''}`
    default:
      return ''
  }
}
