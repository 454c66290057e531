import type { FieldSpec } from '#shared/designer/fields'
import { getPath } from '#shared/designer/schema'
import type { JsonRecord } from '#shared/records'
import { setPath } from './field-changes'

/** Returns saved settings for a form. A missing setting, or one of the wrong type, gets its default, if there is one. */
export function readSettings(saved: JsonRecord, fields: readonly FieldSpec[], defaults: JsonRecord): unknown {
  return fields.reduce<unknown>((settings, field) => {
    if (field.kind === 'section' || isValid(field, getPath(settings, field.key))) return settings
    return setPath(settings, field.key, defaults[field.key])
  }, saved)
}

function isValid(field: FieldSpec, value: unknown): boolean {
  switch (field.kind) {
    case 'toggle':
      return typeof value === 'boolean'
    case 'number':
      return typeof value === 'number'
    case 'select':
      return field.decode !== undefined || (value !== '' && typeof value === typeof field.options[0]?.value)
    default:
      return typeof value === 'string'
  }
}
