import type { OptionGroup, OptionNode } from '#shared/design-options'
import { type BoolRule, type GroupRule, isInWords, type Rule } from '#shared/looks/rules'

/**
 * What a form for the rule is drawn from. Of defaults it tells only which switches are on, and nothing of other names and
 * checks: the writers know them.
 */
export function describeGroup({ keys, note, needs }: GroupRule<Rule>): OptionGroup {
  const fields = Object.entries(keys).map(([key, rule]) => [key, describeRule(rule)])
  return { t: 'group', fields: Object.fromEntries(fields), ...hintOf(note), ...(needs && { needs }) }
}

export function describeRule(rule: Rule): OptionNode {
  if (isInWords(rule)) return describeInWords(rule.doc)
  switch (rule.k) {
    case 'obj':
      return describeGroup(rule)
    case 'bool':
      return { t: 'bool', ...isOn(rule), ...hintOf(rule.note) }
    case 'num':
      return { t: 'num', min: rule.min, max: rule.max, ...(rule.int && { int: true }), ...hintOf(rule.note) }
    case 'enum':
      return { t: 'enum', values: rule.values, ...hintOf(rule.note) }
    case 'color':
      return { t: 'color', ...(rule.themed && { themed: true }), ...hintOf(rule.note) }
    case 'text':
      return { t: 'text', max: rule.max, ...hintOf(rule.note) }
    case 'https':
      return { t: 'link', ...hintOf(rule.note) }
  }
}

/** Words that tell nothing but a list of choices. With more behind it, the setting takes more than these. */
const CHOICES = /^one of ([\w-]+(?:, [\w-]+)+)$/

function describeInWords(doc: string): OptionNode {
  const choices = CHOICES.exec(doc)?.[1]
  return choices === undefined ? { t: 'json', doc } : { t: 'enum', values: choices.split(', ') }
}

const isOn = ({ def, withOthers }: BoolRule) =>
  withOthers ? { isOn: 'with others' as const } : def === true && { isOn: true as const }

const hintOf = (note = '') => note !== '' && { hint: note }
