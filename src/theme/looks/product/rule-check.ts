import { isColor } from '#shared/designer/values'
import type { GroupRule, PlainRule } from '#shared/looks/rules'
import { isRecord, own } from '#shared/records'
import { type Check, type CheckedCustomRule, checkKeys, checkValue as checkPlainly } from '../rules/rule-records'

/** What the product page adds to the rules of the other looks. */
export interface ProductExtras {
  /** What the store app draws while the setting is unset; only told, never saved. */
  def?: string | number | boolean
  /** Other names of a value, or of a group's keys. The name that the store app knows is saved. */
  alias?: Readonly<Record<string, string>>
  /** The key that is meant when true or false stands for the whole group. */
  boolAs?: string
  /** A custom rule's values as the tool's manual lists them. */
  brief?: string
}

export type ProductRule = (PlainRule | GroupRule<ProductRule> | CheckedCustomRule) & ProductExtras

export type ProductGroup = GroupRule<ProductRule> & ProductExtras

/** Holds a value against its rule and answers it as it is to be stored; nothing when it is refused as a whole. */
export function checkProductValue(rule: ProductRule, value: unknown, path: string, check: Check): unknown {
  if (rule.k === 'obj') {
    if (typeof value === 'boolean' && rule.boolAs !== undefined) return { [rule.boolAs]: value }
    if (isRecord(value)) return checkKeys(rule, value, path, check, PRODUCT_PAGE)
  }
  if (rule.k === 'color' && !isColor(value)) {
    check.problems.push(`${path} is not a colour (use #rrggbb, rgba() or transparent).`)
    return undefined
  }
  const named = rule.k === 'enum' && typeof value === 'string' ? own(rule.alias ?? {}, value) : undefined
  return checkPlainly(rule, named ?? value, path, check)
}

const PRODUCT_PAGE = { checkMember: checkProductValue, locked: 'the product page design never changes them' }
