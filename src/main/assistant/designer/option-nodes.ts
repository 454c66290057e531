import type { OptionGroup, OptionNode } from '#shared/design-options'
import { hasOwnDescription, type Rule } from '#shared/looks/rules'

/**
 * Converts the rule of a feature to the schema of its form. Leaves out aliases, checks and defaults, which only matter
 * when saving.
 */
export function describeGroup(rule: Rule): OptionGroup {
  const node = describeRule(rule)
  if (node.t !== 'group') throw new Error('A feature schema must be an object rule.')
  return node
}

export function describeRule(rule?: Rule): OptionNode {
  if (!rule || rule.k === 'custom' || hasOwnDescription(rule)) return describeInWords(rule?.doc)
  const hint = rule.note ? { hint: rule.note } : {}
  switch (rule.k) {
    case 'obj': {
      const fields = Object.entries(rule.keys).map(([key, member]) => [key, describeRule(member)])
      return { t: 'group', fields: Object.fromEntries(fields), ...hint }
    }
    case 'bool':
      return { t: 'bool', ...hint }
    case 'num':
      return { t: 'num', min: rule.min, max: rule.max, ...(rule.int && { int: true }), ...hint }
    case 'enum':
      return { t: 'enum', values: [...rule.values], ...hint }
    case 'color':
      return { t: 'color', ...(rule.themed && { themed: true }), ...hint }
    case 'text':
      return { t: 'text', max: rule.max, ...hint }
    case 'https':
      return { t: 'link', ...hint }
    default:
      return describeInWords()
  }
}

/**
 * Matches a description that is only a list of choices, such as "one of 400, 500-bold". With more text after the list,
 * the setting accepts other values too.
 */
const CHOICES = /^one of ([\w-]+(?:, [\w-]+)+)$/

function describeInWords(doc = 'JSON'): OptionNode {
  const choices = CHOICES.exec(doc)?.[1]
  return choices === undefined ? { t: 'json', doc } : { t: 'enum', values: choices.split(', ') }
}
