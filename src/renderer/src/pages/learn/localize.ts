import { t } from '#i18n/translate'
import { websiteHost } from '../../app-config'

const UNTRANSLATED_KEYS = new Set(['id', 'url', 'platforms'])

/** Translates all texts, and replaces `{host}` with the service's website. Other placeholders are kept. */
export function localize<Value>(value: Value, key = ''): Value {
  if (UNTRANSLATED_KEYS.has(key)) return value
  if (typeof value === 'string') return t(value, { host: websiteHost }) as Value
  if (Array.isArray(value)) return value.map((item) => localize(item)) as Value
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(Object.entries(value).map(([name, member]) => [name, localize(member, name)])) as Value
}
