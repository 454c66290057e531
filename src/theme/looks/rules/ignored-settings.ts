import { isColor, isOneOf } from '#shared/designer/values'
import { describeAllowed } from '#shared/looks/describe'
import type { GroupRule, Rule } from '#shared/looks/rules'
import { isRecord, type JsonRecord, own } from '#shared/records'

/**
 * Returns a note for each setting that the store app ignores. Some looks are saved as they are given, since a newer app
 * may know more. `others` are settings that the app reads although the rule doesn't list them.
 */
export function ignoredNotes(
  { keys }: GroupRule<Rule>,
  patch: JsonRecord,
  path: string,
  others: readonly string[] = [],
): string[] {
  return Object.entries(patch).flatMap(([key, value]) => {
    const at = `${path}.${key}`
    const rule = own(keys, key)
    if ((value ?? '') === '' || others.includes(key)) return []
    if (!rule) return [`The app does not draw ${at}: it has no such setting.`]
    if (rule.k === 'obj' && isRecord(value)) return ignoredNotes(rule, value, at)
    return isUsable(rule, value) ? [] : [`The app does not draw ${at}: it must be ${describeAllowed(rule)}.`]
  })
}

/** Whether the app can use a value. It clamps numbers to their range, and reads numbers that were saved as strings. */
function isUsable(rule: Rule, value: unknown): boolean {
  switch (rule.k) {
    case 'num':
      return Number.isFinite(Number(value))
    case 'bool':
      return typeof value === 'boolean'
    case 'enum':
      return isOneOf(String(value), rule.values)
    case 'color':
      return isColor(value) || (rule.themed === true && isRecord(value))
    case 'obj':
      return false
    default:
      return true
  }
}
