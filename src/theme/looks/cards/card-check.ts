import { inRange } from '#shared/designer/values'
import type { GroupRule, NumberRule, PlainRule, Rule } from '#shared/looks/rules'
import { isRecord } from '#shared/records'
import { valuesInBrief } from '../rules/in-brief'
import {
  type Check,
  type CheckedCustomRule,
  checkKeys,
  describeAllowed as describeRule,
  plainValue,
  ruleDoc,
} from '../rules/rule-records'

/*
 * Card settings are written as the same rule records as all looks, but the store app reads them more strictly: it takes
 * no pairs of colours and rounds no whole numbers, and text sizes go in half steps.
 */

interface CardNumberRule extends NumberRule {
  /** Half steps: the value is stored as the nearest one. */
  half?: true
}

export interface CardCustomRule extends CheckedCustomRule {
  /** The allowed values as a tool's manual lists them. */
  brief: string
}

type CardPlainRule = CardNumberRule | Exclude<PlainRule, NumberRule | { k: 'https' }>
export type CardRule = CardPlainRule | GroupRule<CardRule> | CardCustomRule

/** Holds a value against its rule and answers it as it is to be stored. */
export function checkCardValue(rule: CardRule, value: unknown, path: string, check: Check): unknown {
  if (rule.k === 'custom') return rule.check(value, path, check)
  if (rule.k === 'obj' && isRecord(value)) return checkKeys(rule, value, path, check, CARD_LOOK)
  const stored = storedValue(rule, value)
  if (stored === undefined) {
    const isFraction = rule.k === 'num' && inRange(value, rule.min, rule.max)
    const needed = isFraction ? `a whole number ${rule.min} to ${rule.max}` : describeAllowed(rule)
    check.problems.push(`${path} must be ${needed}.`)
  }
  return stored
}

const CARD_LOOK = { checkMember: checkCardValue, locked: 'card looks never change them' }

/** What a rule allows, in words. */
function describeAllowed(rule: Rule & { half?: true }): string {
  if (rule.k === 'color') return 'a colour (#rrggbb, rgba() or transparent; no { light, dark } pairs here)'
  const words = describeRule(rule)
  return rule.k === 'num' && rule.half ? `${words} (in half steps)` : words
}

/** The same as short as the manual of a tool needs it. */
export function ruleInBrief(rule: CardRule, note = noteOf(rule)): string {
  return note ? `${cardValuesInBrief(rule)} (${note})` : cardValuesInBrief(rule)
}

/** Some settings with their allowed values, for the manual of a tool. */
export function keysInBrief(keys: Readonly<Record<string, CardRule>>): string {
  return Object.entries(keys)
    .map(([key, rule]) => `${key} ${ruleInBrief(rule)}`)
    .join(', ')
}

/** The rule as the assistant reads it in a list of all settings. */
export const cardDoc = (rule: CardRule) => ruleDoc(rule, describeAllowed)

function cardValuesInBrief(rule: CardRule): string {
  if (rule.k === 'color') return '#hex'
  return rule.k === 'obj' ? `{ ${keysInBrief(rule.keys)} }` : valuesInBrief(rule)
}

function noteOf(rule: CardRule): string | undefined {
  return rule.k === 'custom' ? undefined : rule.note
}

const COLOR = /^(?:#[\da-f]{3,8}|rgba?\([\d\s.,%/]+\)|transparent)$/i

/** The value as it is to be stored; undefined when the rule does not take it. */
function storedValue(rule: CardPlainRule | GroupRule<CardRule>, value: unknown): unknown {
  if (rule.k === 'color') return typeof value === 'string' && COLOR.test(value.trim()) ? value.trim() : undefined
  if (rule.k !== 'num') return plainValue(rule, value)
  if (!inRange(value, rule.min, rule.max) || (rule.int && !Number.isInteger(value))) return undefined
  return rule.half ? Math.round(value * 2) / 2 : value
}
