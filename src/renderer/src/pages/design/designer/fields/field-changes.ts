import { getOwn, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { FieldFormProps } from './form-props'

/** Returns a copy of the record with the value set at a dotted path. An empty path replaces the record itself. */
export function setPath(record: unknown, path: string, value: unknown): unknown {
  if (path === '') return value
  const [key = '', ...rest] = path.split('.')
  const base = recordOrEmpty(record)
  return { ...base, [key]: rest.length === 0 ? value : setPath(getOwn(base, key), rest.join('.'), value) }
}

/** Returns a patch that changes only the value at a dotted path. */
export function patchAt(path: string, value: unknown): JsonRecord {
  return (setPath({}, path, value) ?? {}) as JsonRecord
}

/**
 * Returns an `onChange` for `Fields` that passes on the new value. Only for forms without lists: the new value of a
 * list depends on its current value.
 */
export function createValueHandler(onValue: (key: string, value: unknown) => void): FieldFormProps['onChange'] {
  return (key, change) => onValue(key, change(undefined))
}
