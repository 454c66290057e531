/** A plain object: neither null nor a list. */
export type JsonRecord = Record<string, unknown>

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** The value when it is a plain object, else an empty one. */
export const recordOr = (value: unknown): JsonRecord => (isRecord(value) ? value : {})

/** The value when it is a list, else an empty one. */
export const listOr = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** The plain objects of a list; whatever else stands in it is left out. */
export const recordsIn = (value: unknown): JsonRecord[] => listOr(value).filter(isRecord)

/** The records of an answer that is the list itself or holds it under a name. */
export const listedIn = (answer: unknown, name: string): JsonRecord[] =>
  recordsIn(isRecord(answer) ? answer[name] : answer)

/** The value when it is a number that says something, else what is given in its place. */
export const numberOr = <Other>(value: unknown, otherwise: Other): number | Other =>
  Number.isFinite(value) ? (value as number) : otherwise

/** The value when it is a text, an empty one included; else an empty text. */
export const textOr = (value: unknown): string => (typeof value === 'string' ? value : '')

/** Any saved value as a text, to compare it or to name it in a sentence; an absent one is empty. */
export function asText(value: unknown): string {
  if (value === null || value === undefined) return ''
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

export const isFilledText = (value: unknown): value is string => typeof value === 'string' && value !== ''

/** The value when it is a text that says something, else null. */
export const filledText = (value: unknown): string | null => (isFilledText(value) ? value : null)

/** What an answer of the service holds: it wraps most of them in a `data` member. */
export function unwrapData(answer: unknown): unknown {
  return isRecord(answer) && 'data' in answer ? answer.data : answer
}

/** The value of a JSON text; undefined for any other text. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/**
 * A copy that shares no record or list with the value, which is one that JSON can hold. As in JSON, members without a
 * value are left out. Of a large design it takes a tenth of what writing and reading its JSON does.
 */
export function copyOfJson<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(copyOfJson) as T
  const copy = { ...value } as JsonRecord
  for (const key in copy) {
    const member = copy[key]
    if (member === undefined) delete copy[key]
    else if (typeof member === 'object') copy[key] = copyOfJson(member)
  }
  return copy as T
}

/** The object's own member of that name: a name from outside never reaches the object's base. */
export function own<T>(table: Readonly<Record<string, T>>, name: string): T | undefined {
  return Object.hasOwn(table, name) ? table[name] : undefined
}

/** Names that lead to the base of every object; they are no names of settings or categories. */
const RESERVED_NAMES: readonly unknown[] = ['__proto__', 'constructor', 'prototype']

export const isReservedName = (name: unknown): boolean => RESERVED_NAMES.includes(name)

/** The patch laid over the base, as a new value. Only objects merge: lists, texts and null replace what was there. */
export function mergeRecords(base: unknown, patch: JsonRecord): JsonRecord {
  return isRecord(base) ? mergeInto(copyOfJson(base), patch) : copyOfJson(patch)
}

function mergeInto(target: JsonRecord, patch: JsonRecord): JsonRecord {
  for (const [key, value] of Object.entries(patch)) {
    if (isReservedName(key)) continue
    const before = own(target, key)
    target[key] = isRecord(before) && isRecord(value) ? mergeInto(before, value) : copyOfJson(value)
  }
  return target
}

/** The same, but a null removes what was there. */
export function mergeClearing(base: unknown, patch: JsonRecord): JsonRecord {
  const merged = { ...recordOr(base) }
  for (const [key, value] of Object.entries(patch)) {
    if (isReservedName(key)) continue
    if (value === null) delete merged[key]
    else merged[key] = isRecord(value) ? mergeClearing(own(merged, key), value) : value
  }
  return merged
}

/** Tells the values of a list from all others. */
export function oneOf<T>(values: readonly T[]) {
  return (value: unknown): value is T => (values as readonly unknown[]).includes(value)
}
