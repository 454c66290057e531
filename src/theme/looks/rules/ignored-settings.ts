import { isColor, isOneOf } from '#shared/designer/values'
import { describeAllowed } from '#shared/looks/describe'
import type { GroupRule, Rule } from '#shared/looks/rules'
import { getOwn, isRecord, type JsonRecord } from '#shared/records'

/**
 * Returns a note for each setting that the store app ignores. Such settings are saved anyway, since a newer app may
 * support them. `alsoSupported` are settings that the app supports although the rule doesn't list them.
 */
export function getIgnoredSettingNotes(
  { keys }: GroupRule<Rule>,
  patch: JsonRecord,
  path: string,
  { alsoSupported = [] }: { alsoSupported?: readonly string[] } = {},
): string[] {
  return Object.entries(patch).flatMap(([key, value]) => {
    const keyPath = `${path}.${key}`
    const rule = getOwn(keys, key)
    if ((value ?? '') === '' || alsoSupported.includes(key)) return []
    if (!rule) return [`The app does not draw ${keyPath}: it has no such setting.`]
    if (rule.k === 'obj' && isRecord(value)) return getIgnoredSettingNotes(rule, value, keyPath)
    return isUsable(rule, value) ? [] : [`The app does not draw ${keyPath}: it must be ${describeAllowed(rule)}.`]
  })
}

/** Whether the app can use a value. A number may be out of range or a string: the app clamps and converts it. */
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
