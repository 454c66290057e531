/** A plain object: neither null nor a list. */
export type JsonRecord = Record<string, unknown>

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** The value when it is a plain object, else an empty one. */
export const recordOr = (value: unknown): JsonRecord => (isRecord(value) ? value : {})

/** The value when it is a list, else an empty one. */
export const listOr = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** The plain objects in a list; all other items are left out. */
export const recordsIn = (value: unknown): JsonRecord[] => listOr(value).filter(isRecord)

/** The records of a response that is either the list itself or `{ [name]: list }`. */
export const recordsInResponse = (response: unknown, name: string): JsonRecord[] =>
  recordsIn(isRecord(response) ? response[name] : response)

/** The value when it is a finite number, else `otherwise`. */
export const numberOr = <Other>(value: unknown, otherwise: Other): number | Other =>
  Number.isFinite(value) ? (value as number) : otherwise

/** The value when it is a string, else an empty string. */
export const textOr = (value: unknown): string => (typeof value === 'string' ? value : '')

/** Any saved value as a string, to compare it or to show it in a sentence. Empty for null and undefined. */
export function asText(value: unknown): string {
  if (value === null || value === undefined) return ''
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

export const isFilledText = (value: unknown): value is string => typeof value === 'string' && value !== ''

/** The value when it is a string that is not empty, else null. */
export const filledText = (value: unknown): string | null => (isFilledText(value) ? value : null)

/** The content of a service response: most of them wrap it in a `data` member. */
export function unwrapData(response: unknown): unknown {
  return isRecord(response) && 'data' in response ? response.data : response
}

/** Parses JSON; undefined when the text is invalid. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/**
 * A deep copy of a JSON value. As in JSON, undefined members are left out. For a large design this takes a tenth of the
 * time that writing and parsing its JSON does.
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

/** The object's own property of that name. A name from outside never reaches the prototype. */
export function own<T>(table: Readonly<Record<string, T>>, name: string): T | undefined {
  return Object.hasOwn(table, name) ? table[name] : undefined
}

/** Names that lead to the prototype of every object. They can't be names of settings or categories. */
const RESERVED_NAMES: readonly unknown[] = ['__proto__', 'constructor', 'prototype']

export const isReservedName = (name: unknown): boolean => RESERVED_NAMES.includes(name)

/** Deep-merges the patch into a copy of the base. Only objects merge: lists, strings and null replace the old value. */
export function mergeRecords(base: unknown, patch: JsonRecord): JsonRecord {
  return isRecord(base) ? mergeInto(cloneJson(base), patch) : cloneJson(patch)
}

function mergeInto(target: JsonRecord, patch: JsonRecord): JsonRecord {
  for (const [key, value] of Object.entries(patch)) {
    if (isReservedName(key)) continue
    const before = own(target, key)
    target[key] = isRecord(before) && isRecord(value) ? mergeInto(before, value) : cloneJson(value)
  }
  return target
}

/** `mergeRecords`, except that null removes the old value. */
export function mergeClearing(base: unknown, patch: JsonRecord): JsonRecord {
  const merged = { ...recordOr(base) }
  for (const [key, value] of Object.entries(patch)) {
    if (isReservedName(key)) continue
    if (value === null) delete merged[key]
    else merged[key] = isRecord(value) ? mergeClearing(own(merged, key), value) : value
  }
  return merged
}

/** Returns a type guard for the values of a list. */
export function oneOf<T>(values: readonly T[]) {
  return (value: unknown): value is T => (values as readonly unknown[]).includes(value)
}
