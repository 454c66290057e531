import type { OptionGroup, OptionNode } from '#shared/design-options'
import type { BoolRule, CustomRule, GroupRule, Rule } from '#shared/looks/rules'

/**
 * Converts a rule to the schema of its form. Leaves out aliases, checks and most defaults, which only matter when
 * saving.
 */
export function describeGroup(rule: GroupRule<Rule>): OptionGroup {
  const fields = Object.entries(rule.keys).map(([key, member]) => [key, describeRule(member)])
  return { t: 'group', fields: Object.fromEntries(fields), ...getHint(rule), ...(rule.needs && { needs: rule.needs }) }
}

export function describeRule(rule: Rule): OptionNode {
  if (rule.control) return { ...describeControl(rule.control), ...getHint(rule) }
  switch (rule.k) {
    case 'custom':
      return describeCustomRule(rule)
    case 'obj':
      return describeGroup(rule)
    case 'bool':
      return { t: 'bool', ...getDefaultState(rule), ...getHint(rule) }
    case 'num':
      return { t: 'num', min: rule.min, max: rule.max, ...(rule.int && { int: true }), ...getHint(rule) }
    case 'enum':
      return { t: 'enum', values: rule.values, ...getHint(rule) }
    case 'color':
      return { t: 'color', ...(rule.themed && { themed: true }), ...getHint(rule) }
    case 'text':
      return { t: 'text', max: rule.max, ...getHint(rule) }
    case 'https':
      return { t: 'link', ...getHint(rule) }
  }
}

function describeControl(control: NonNullable<Rule['control']>): OptionNode {
  if ('t' in control) return control
  return control.k === 'obj' ? { ...describeGroup(control), whole: true } : describeRule(control)
}

/**
 * Matches a description that is only a list of choices, such as "one of 400, 500-bold". With more text after the list,
 * the setting accepts other values too.
 */
const CHOICES = /^one of ([\w-]+(?:, [\w-]+)+)$/

function describeCustomRule(rule: CustomRule): OptionNode {
  const { doc, example } = rule
  const choices = CHOICES.exec(doc)?.[1]
  if (choices !== undefined) return { t: 'enum', values: choices.split(', ') }
  return { t: 'json', ...getHint(rule), ...(example !== undefined && { example: JSON.stringify(example) }) }
}

function getDefaultState({ def, withOthers }: BoolRule) {
  if (withOthers) return { isOn: 'with others' as const }
  return def === true && { isOn: true as const }
}

/**
 * Returns the rule's hint, or else its note with an initial capital: notes are in lower case for the assistant's
 * manual.
 */
function getHint({ note, hint = note }: { note?: string; hint?: string }) {
  return !!hint && { hint: hint.charAt(0).toUpperCase() + hint.slice(1) }
}
