import { DesignError } from '#shared/design-error'
import { inRange, isColor, isHttpsAddress, isOneOf } from '#shared/designer/values'
import type { CustomRule, GroupRule, PlainRule, Rule } from '#shared/looks/rules'
import { isRecord, isReservedName, type JsonRecord, own, recordOr } from '#shared/records'

/** Goes along while a value is held against its rule. */
export interface Check {
  /** All that is wrong with the value; alone decides whether it may be used. */
  problems: string[]
  /** In a patch a null clears its key, in a saved value it is a problem. */
  isPatch: boolean
}

export interface CheckedCustomRule extends CustomRule {
  /** Adds its own problems and answers the value to store, or nothing when there is none. */
  check: (value: unknown, path: string, check: Check) => unknown
}

/** A rule that a value can be held against. */
export type CheckedRule = PlainRule | GroupRule<CheckedRule> | CheckedCustomRule

const MAX_LISTED = 12

/** Refuses a change with all that is wrong with it. */
export function failIf(problems: readonly string[]): void {
  if (problems.length === 0) return
  const more = problems.length > MAX_LISTED ? ` (+${problems.length - MAX_LISTED} more)` : ''
  throw new DesignError(`Nothing saved. ${problems.slice(0, MAX_LISTED).join(' ')}${more}`)
}

/** What a rule allows, in words. */
export function describeAllowed(rule: Rule): string {
  switch (rule.k) {
    case 'num':
      return `a number ${rule.min} to ${rule.max}${rule.int ? ' (whole)' : ''}`
    case 'bool':
      return 'true or false'
    case 'enum':
      return `one of ${rule.values.join(', ')}`
    case 'color':
      return `a colour (#rrggbb, rgba() or transparent)${rule.themed ? ' or { light, dark } of two colours' : ''}`
    case 'text':
      return `text up to ${rule.max} characters`
    case 'https':
      return 'an https link'
    case 'obj':
      return `an object of ${Object.keys(rule.keys).join(', ')}`
    case 'custom':
      return rule.doc
  }
}

/** A text for a single setting; for a group a record of them, opened by the group's own note under `_`. */
export type RuleDoc = string | { [key: string]: RuleDoc }

/** The rule as the assistant reads it in a list of all settings. */
export function ruleDoc(rule: Rule, allowed = describeAllowed): RuleDoc {
  const note = rule.k === 'custom' ? undefined : rule.note
  if (rule.k !== 'obj') return note ? `${allowed(rule)}: ${note}` : allowed(rule)
  const keys = Object.entries(rule.keys).map(([key, member]) => [key, ruleDoc(member, allowed)])
  return { ...(note && { _: note }), ...Object.fromEntries(keys) }
}

/** Holds a value against its rule and answers it as it is to be stored. */
export function checkValue(rule: CheckedRule, value: unknown, path: string, check: Check): unknown {
  if (rule.k === 'custom') return rule.check(value, path, check)
  if (rule.k === 'obj' && isRecord(value)) return checkKeys(rule, value, path, check, ANY_LOOK)
  if (rule.k === 'color' && rule.themed && isRecord(value)) return checkPair(value, path, check)
  const stored = plainValue(rule, value)
  if (stored === undefined) {
    const allowed = rule.k === 'https' ? 'an https link (up to 2000 characters)' : describeAllowed(rule)
    check.problems.push(`${path} must be ${allowed}.`)
  }
  return stored
}

const ANY_LOOK = { checkMember: checkValue, locked: 'these looks never change them' }

/** Names that would reach the pages on which shoppers pay. */
export const LOCKED_WORD = /checkout|payment/i

interface KeyCheck<Member> {
  /** Holds the value of a key against its rule, as the one above does. */
  checkMember: (rule: Member, value: unknown, path: string, check: Check) => unknown
  /** What is said of the keys that nobody may change. */
  locked: string
}

/** Holds each key of a group against its rule. The names in `alias` stand for keys of the group. */
export function checkKeys<Member>(
  { keys, alias = {} }: GroupRule<Member> & { alias?: Readonly<Record<string, string>> },
  value: JsonRecord,
  path: string,
  check: Check,
  { checkMember, locked }: KeyCheck<Member>,
): JsonRecord {
  const { problems, isPatch } = check
  const stored: JsonRecord = {}
  for (const [written, member] of Object.entries(value)) {
    const key = own(alias, written) ?? written
    const at = `${path}.${written}`
    const rule = own(keys, key)
    if (LOCKED_WORD.test(written)) {
      problems.push(`${at}: checkout and payment are locked; ${locked}.`)
    } else if (!rule) {
      problems.push(`${at} is not a setting the app draws here. Settings: ${Object.keys(keys).join(', ')}.`)
    } else if (member === null) {
      if (isPatch) stored[key] = null
      else problems.push(`${at} is null.`)
    } else if (member !== undefined) {
      const checked = checkMember(rule, member, at, check)
      if (checked !== undefined) stored[key] = checked
    }
  }
  return stored
}

/** A copy of `base` with a checked patch laid over it. Null clears a key, and records that become empty go. */
export function mergePatch(base: unknown, patch: unknown): JsonRecord {
  const merged = isRecord(base) ? structuredClone(base) : {}
  for (const [key, value] of Object.entries(recordOr(patch))) {
    if (isReservedName(key)) continue
    const next = isRecord(value) && !isPair(value) ? mergeMember(own(merged, key), value) : structuredClone(value)
    if (next === null) delete merged[key]
    else merged[key] = next
  }
  return merged
}

/** A pair of colours is one value: it is replaced whole, never side by side. */
function isPair(value: unknown): boolean {
  if (!isRecord(value)) return false
  const keys = Object.keys(value)
  return keys.length > 0 && keys.every((key) => key === 'light' || key === 'dark')
}

function mergeMember(saved: unknown, patch: JsonRecord): JsonRecord | null {
  const merged = mergePatch(isPair(saved) ? {} : saved, patch)
  return Object.keys(merged).length > 0 ? merged : null
}

/** The value as it is to be stored; undefined when the rule does not take it. */
export function plainValue(rule: PlainRule | GroupRule<unknown>, value: unknown): unknown {
  switch (rule.k) {
    case 'num':
      if (!inRange(value, rule.min, rule.max)) return undefined
      return rule.int ? Math.round(value) : value
    case 'bool':
      return typeof value === 'boolean' ? value : undefined
    case 'enum':
      return isOneOf(value, rule.values) ? value : undefined
    case 'color':
      return isColor(value) ? value.trim() : undefined
    case 'text': {
      const words = typeof value === 'string' ? value.trim() : ''
      return words !== '' && words.length <= rule.max ? words : undefined
    }
    case 'https':
      return isHttpsAddress(value) ? value : undefined
    case 'obj':
      return undefined
  }
}

function checkPair(pair: JsonRecord, path: string, { problems }: Check): JsonRecord | undefined {
  for (const key of Object.keys(pair)) {
    if (key !== 'light' && key !== 'dark') {
      problems.push(`${path}.${key}: a theme colour pair has only light and dark.`)
    }
  }
  const given = ['light', 'dark'].filter((side) => pair[side] !== undefined)
  if (given.length === 0) problems.push(`${path} needs light and/or dark.`)
  const stored: JsonRecord = {}
  for (const side of given) {
    const color = pair[side]
    if (isColor(color)) stored[side] = color.trim()
    else problems.push(`${path}.${side} is not a colour (use #rrggbb, rgba() or transparent).`)
  }
  return Object.keys(stored).length > 0 ? stored : undefined
}
