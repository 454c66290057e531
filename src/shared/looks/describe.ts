import { getOwn } from '../records'
import { type GroupRule, hasOwnDescription, type NumberRule, type Rule } from './rules'

/** Describes in words which values a rule allows, such as "a number 0 to 32". */
export function describeAllowed(rule: Rule): string {
  if (hasOwnDescription(rule)) return rule.doc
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

/**
 * Documentation of a setting. For a group, a record of its settings, after the group's own note (`_`) and the short form
 * that it accepts (`_shorthand`).
 */
export type RuleDoc = string | { [key: string]: RuleDoc }

/** Creates the documentation of a rule, for the assistant's list of all settings. */
export function ruleDoc(rule: Rule): RuleDoc {
  if (rule.k === 'custom') return rule.doc
  if (rule.k !== 'obj') {
    const defaultNote = rule.def === undefined ? '' : ` (default ${rule.def})`
    return `${describeAllowed(rule)}${defaultNote}${rule.note ? `: ${rule.note}` : ''}`
  }
  return {
    ...(rule.note && { _: rule.note }),
    ...(rule.boolAs && { _shorthand: `true/false = { ${rule.boolAs} }` }),
    ...Object.fromEntries(Object.entries(rule.keys).map(([key, member]) => [key, ruleDoc(member)])),
  }
}

/**
 * Summarises the settings of a group for a tool's description, such as "radius 0-28, style filled|outline,
 * borderColor". With `keys`, only includes these settings.
 */
export function summarizeGroupRule(group: GroupRule<Rule>, ...keys: string[]): string {
  return (keys.length > 0 ? keys : Object.keys(group.keys))
    .map((key) => {
      const rule = getOwn(group.keys, key)
      if (!rule) throw new Error(`Unknown setting: ${key}.`)
      return `${key} ${valuesInBrief(rule)}`.trim()
    })
    .join(', ')
}

/** Formats the range of a number, such as "0-28" or "-8..8". */
export const formatNumberRange = ({ min, max }: NumberRule): string => `${min}${min < 0 ? '..' : '-'}${max}`

/** Briefly formats the values that a rule allows, such as "0-28" or "filled|outline". */
function valuesInBrief(rule: Rule): string {
  if (rule.brief !== undefined) return rule.brief
  switch (rule.k) {
    case 'num':
      return formatNumberRange(rule)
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
      return `{ ${summarizeGroupRule(rule)} }`
    case 'custom':
      return ''
  }
}

/** Formats the values that a rule allows, followed by its note, such as "0-28 (points)". */
export function summarizeRule(rule: Rule, note = rule.k === 'custom' ? undefined : rule.note): string {
  const values = rule.k === 'obj' ? `{ ${summarizeSettings(rule.keys)} }` : valuesInBrief(rule)
  return note ? `${values} (${note})` : values
}

/** Formats several settings with `summarizeRule`, such as "size 0-28 (points), style filled|outline". */
export function summarizeSettings(keys: Readonly<Record<string, Rule>>): string {
  return Object.entries(keys)
    .map(([key, rule]) => `${key} ${summarizeRule(rule)}`.trim())
    .join(', ')
}

/** Returns the settings of a group that a text doesn't mention, each with its allowed values. */
export function findUnmentionedSettings(text: string, { keys }: GroupRule<Rule>, path = ''): string[] {
  return Object.entries(keys).flatMap(([key, rule]) => {
    if (!new RegExp(`\\b${key}\\b`).test(text)) return `${path}${key} ${summarizeRule(rule)}`.trim()
    return rule.k === 'obj' ? findUnmentionedSettings(text, rule, `${path}${key}.`) : []
  })
}
