/** A plain object: neither null nor an array. */
export type JsonRecord = Record<string, unknown>

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** Returns the value if it is a plain object, otherwise an empty object. */
export const recordOrEmpty = (value: unknown): JsonRecord => (isRecord(value) ? value : {})

/** Returns the value if it is an array, otherwise an empty array. */
export const listOrEmpty = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** Returns the plain objects in an array, without its other items. Empty if the value is not an array. */
export const filterRecords = (value: unknown): JsonRecord[] => listOrEmpty(value).filter(isRecord)

/** Returns the records in a response that is either an array or an object with the array under `name`. */
export const getResponseRecords = (response: unknown, name: string): JsonRecord[] =>
  filterRecords(isRecord(response) ? response[name] : response)

/** Returns the value if it is a finite number, otherwise `fallback`. */
export const numberOr = <Fallback>(value: unknown, fallback: Fallback): number | Fallback =>
  Number.isFinite(value) ? (value as number) : fallback

export const stringOrEmpty = (value: unknown): string => (typeof value === 'string' ? value : '')

/** Converts a saved value to a string, for comparisons and messages. Returns an empty string for null and undefined. */
export function toComparableText(value: unknown): string {
  if (value === null || value === undefined) return ''
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

export const isNonEmptyString = (value: unknown): value is string => typeof value === 'string' && value !== ''

/** Returns the value if it is a non-empty string, otherwise null. */
export const nonEmptyStringOrNull = (value: unknown): string | null => (isNonEmptyString(value) ? value : null)

/** Returns the `data` member of a service response, or the response itself if it has none. */
export function unwrapData(response: unknown): unknown {
  return isRecord(response) && 'data' in response ? response.data : response
}

/** Parses JSON; returns undefined if the text is invalid. */
export function tryParseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/**
 * Returns a deep copy of a JSON value, without undefined members. For a large design, this is ten times as fast as
 * serialising and parsing it.
 */
export function cloneJson<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(cloneJson) as T
  const copy = { ...value } as JsonRecord
  for (const key in copy) {
    const member = copy[key]
    if (member === undefined) delete copy[key]
    else if (typeof member === 'object') copy[key] = cloneJson(member)
  }
  return copy as T
}

/** Returns an object's own property, or undefined. An untrusted name can't access the prototype. */
export function getOwn<T>(table: Readonly<Record<string, T>>, name: string): T | undefined {
  return Object.hasOwn(table, name) ? table[name] : undefined
}

/** Names that would allow prototype pollution. Settings and categories can't have these names. */
const RESERVED_NAMES: readonly unknown[] = ['__proto__', 'constructor', 'prototype']

export const isReservedName = (name: unknown): boolean => RESERVED_NAMES.includes(name)

/**
 * Deep-merges a patch into a copy of the base. Only objects are merged: arrays, strings and null replace old values.
 */
export function merge<Patch>(base: unknown, patch: Patch): Patch {
  return isRecord(base) && isRecord(patch) ? (mergeInto(cloneJson(base), patch) as Patch) : cloneJson(patch)
}

function mergeInto(target: JsonRecord, patch: JsonRecord): JsonRecord {
  for (const [key, value] of Object.entries(patch)) {
    if (isReservedName(key)) continue
    const before = getOwn(target, key)
    target[key] = isRecord(before) && isRecord(value) ? mergeInto(before, value) : cloneJson(value)
  }
  return target
}

/** Like `merge`, but null in the patch removes the old value. */
export function mergeDeep(base: unknown, patch: JsonRecord): JsonRecord {
  const merged = { ...recordOrEmpty(base) }
  for (const [key, value] of Object.entries(patch)) {
    if (isReservedName(key)) continue
    if (value === null) delete merged[key]
    else merged[key] = isRecord(value) ? mergeDeep(getOwn(merged, key), value) : value
  }
  return merged
}

/** Returns a copy of nested settings without empty strings and lists, which the Designer saves for emptied fields. */
export function omitEmptySettings(settings: JsonRecord): JsonRecord {
  const filled = Object.entries(settings).filter(
    ([, value]) => value !== '' && !(Array.isArray(value) && value.length === 0),
  )
  return Object.fromEntries(filled.map(([key, value]) => [key, isRecord(value) ? omitEmptySettings(value) : value]))
}

/** Returns a type guard for the values of a list. */
export function createOneOfGuard<T>(values: readonly T[]) {
  return (value: unknown): value is T => (values as readonly unknown[]).includes(value)
}
