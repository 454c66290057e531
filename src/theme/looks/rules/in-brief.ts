import type { CustomRule, GroupRule, NumberRule, PlainRule } from '#shared/looks/rules'
import { own } from '#shared/records'

export interface BriefCustomRule extends CustomRule {
  /** The allowed values as a tool's manual lists them; left out where the setting's name says enough. */
  brief?: string
}

type BriefRule = PlainRule | GroupRule<BriefRule> | BriefCustomRule

/**
 * Settings as a tool's manual lists them: "radius 0-28, style filled|outline, borderColor". All of the group, or those
 * that are named.
 */
export function inBrief(group: GroupRule<BriefRule>, ...keys: string[]): string {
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
export function valuesInBrief(rule: BriefRule): string {
  switch (rule.k) {
    case 'num':
      return rangeInBrief(rule)
    case 'bool':
      return 'true|false'
    case 'enum':
      return rule.values.join('|')
    case 'color':
      return ''
    case 'text':
      return `(${rule.max})`
    case 'https':
      return '(https)'
    case 'obj':
      return `{ ${inBrief(rule)} }`
    case 'custom':
      return rule.brief ?? ''
  }
}
