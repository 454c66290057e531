import { own } from '../records'
import { type GroupRule, isInWords, type NumberRule, type Rule } from './rules'

/** What a rule allows, in words. */
export function describeAllowed(rule: Rule): string {
  if (isInWords(rule)) return rule.doc
  switch (rule.k) {
    case 'num':
      return `a number ${rule.min} to ${rule.max}${rule.int ? ' (whole)' : ''}${rule.step === 0.5 ? ' (in half steps)' : ''}`
    case 'bool':
      return 'true or false'
    case 'enum':
      return `one of ${rule.values.join(', ')}${rule.orNumber ? `, or ${describeAllowed(rule.orNumber)}` : ''}`
    case 'color':
      if (rule.most) return `a list of ${rule.least} to ${rule.most} colours`
      if (rule.css) return 'a colour (#rrggbb, rgba() or transparent; no { light, dark } pairs here)'
      return `a colour (#rrggbb, rgba() or transparent)${rule.themed ? ' or { light, dark } of two colours' : ''}`
    case 'text':
      return `text up to ${rule.max} characters`
    case 'https':
      return 'an https link'
    case 'obj':
      return `an object of ${Object.keys(rule.keys).join(', ')}`
  }
}

/** A text for a single setting; for a group a record of them, opened by the group's own note under `_`. */
export type RuleDoc = string | { [key: string]: RuleDoc }

/** The rule as the assistant reads it in a list of all settings. */
export function ruleDoc(rule: Rule): RuleDoc {
  const note = rule.k === 'custom' ? undefined : rule.note
  if (rule.k !== 'obj') return note ? `${describeAllowed(rule)}: ${note}` : describeAllowed(rule)
  const keys = Object.entries(rule.keys).map(([key, member]) => [key, ruleDoc(member)])
  return { ...(note && { _: note }), ...Object.fromEntries(keys) }
}

/**
 * Settings as a tool's manual lists them: "radius 0-28, style filled|outline, borderColor". All of the group, or those
 * that are named.
 */
export function inBrief(group: GroupRule<Rule>, ...keys: string[]): string {
  return (keys.length > 0 ? keys : Object.keys(group.keys))
    .map((key) => {
      const rule = own(group.keys, key)
      if (!rule) throw new Error(`There is no setting ${key} to describe.`)
      return `${key} ${valuesInBrief(rule)}`.trim()
    })
    .join(', ')
}

/** The range alone, for several settings that share it. */
export const rangeInBrief = ({ min, max }: NumberRule): string => `${min}${min < 0 ? '..' : '-'}${max}`

/** What a rule allows, as short as it can be told. */
function valuesInBrief(rule: Rule): string {
  if (rule.brief !== undefined) return rule.brief
  switch (rule.k) {
    case 'num':
      return rangeInBrief(rule)
    case 'bool':
      return 'true|false'
    case 'enum':
      return rule.values.join('|')
    case 'color':
      return rule.css ? '#hex' : ''
    case 'text':
      return `(${rule.max})`
    case 'https':
      return '(https)'
    case 'obj':
      return `{ ${inBrief(rule)} }`
    case 'custom':
      return ''
  }
}

/** The values of one setting with what its rule notes of them. */
export function ruleInBrief(rule: Rule, note = rule.k === 'custom' ? undefined : rule.note): string {
  const values = rule.k === 'obj' ? `{ ${keysInBrief(rule.keys)} }` : valuesInBrief(rule)
  return note ? `${values} (${note})` : values
}

/** The same for several settings. */
export function keysInBrief(keys: Readonly<Record<string, Rule>>): string {
  return Object.entries(keys)
    .map(([key, rule]) => `${key} ${ruleInBrief(rule)}`.trim())
    .join(', ')
}

/** What a text about some settings doesn't name of them, each with its values. */
export function unnamedIn(text: string, { keys }: GroupRule<Rule>, path = ''): string[] {
  return Object.entries(keys).flatMap(([key, rule]) => {
    if (!new RegExp(`\\b${key}\\b`).test(text)) return `${path}${key} ${ruleInBrief(rule)}`.trim()
    return rule.k === 'obj' ? unnamedIn(text, rule, `${path}${key}.`) : []
  })
}
