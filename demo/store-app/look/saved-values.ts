import { parseColor } from '#shared/colors'
import { clamp } from '#shared/designer/values'
import type { NumberRule } from '#shared/looks/rules'
import { isRecord, type JsonRecord, own, recordOr } from '#shared/records'

export { listOr, recordOr, recordsIn } from '#shared/records'

/**
 * Parsers for saved settings, which may come from an assistant or from an older version of the app. A missing or
 * invalid value counts as not set, and a number out of range becomes the nearest allowed one.
 */

/** Returns the nested object at a path of keys; an empty object when part of the path is missing. */
export function recordAt(value: unknown, ...path: string[]): JsonRecord {
  return recordOr(path.reduce<unknown>((nested, key) => recordOr(nested)[key], value))
}

/** Merges settings deeply. Values in `overrides` win, except null and undefined. */
export function mergeSettings(base: unknown, overrides: unknown): JsonRecord {
  const merged = Object.entries(recordOr(overrides))
    .filter(([, value]) => value !== null && value !== undefined)
    .map(([key, value]) => {
      const baseValue = own(recordOr(base), key)
      return [key, isRecord(value) && isRecord(baseValue) ? mergeSettings(baseValue, value) : value]
    })
  return { ...recordOr(base), ...Object.fromEntries(merged) }
}

/** Returns a trimmed string, or a number as a string; an empty string for anything else. */
export function textOf(value: unknown): string {
  if (typeof value === 'number' && Number.isFinite(value)) return String(value)
  return typeof value === 'string' ? value.trim() : ''
}

/** Returns the first value that is a non-empty text; an empty string if there is none. */
export const firstText = (...values: unknown[]): string => values.map(textOf).find((text) => text !== '') ?? ''

/** Parses a number or a numeric string and clamps it to the bounds; undefined for anything else. */
export function numberOf(value: unknown, min = -Infinity, max = Infinity): number | undefined {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value
  if (typeof number !== 'number' || !Number.isFinite(number)) return undefined
  return clamp(number, min, max)
}

/** Looks up a saved name in a table, ignoring inherited properties such as "constructor". */
export const rowOf = <T>(table: Readonly<Record<string, T>>, name: unknown): T | undefined => own(table, textOf(name))

/** Like `numberOf`, with the bounds from a setting's rule. Values in the app's `design` are already clamped. */
export function sizeOf(value: unknown, { min, max, int }: NumberRule): number | undefined {
  const size = numberOf(value, min, max)
  return size !== undefined && int ? Math.round(size) : size
}

export function choiceOf<T extends string>(value: unknown, choices: readonly T[]): T | undefined {
  return choices.find((choice) => choice === value)
}

/** Returns the value if it is a valid colour, else undefined. */
export function colorOf(value: unknown): string | undefined {
  const text = textOf(value)
  return text === 'transparent' || parseColor(text) ? text : undefined
}

/** Returns the first value that is a valid colour. */
export function firstColor(...values: unknown[]): string | undefined {
  return values.map(colorOf).find((color) => color !== undefined)
}

/** Returns the value if it is a web URL or an image data URL, else undefined. */
export function mediaOf(value: unknown): string | undefined {
  const text = textOf(value)
  return /^(https?:\/\/|data:image\/)\S+$/i.test(text) ? text : undefined
}

/** Returns a web, `mailto:` or `tel:` URL that is safe to open, else undefined. Adds a missing "https://". */
export function webAddressOf(value: unknown): string | undefined {
  const text = textOf(value)
  const address = /^[\w-]+(\.[\w-]+)+(\/|$)/.test(text) ? `https://${text}` : text
  return /^(https?:\/\/|mailto:|tel:)\S+$/i.test(address) ? address : undefined
}

/** Parses a single id or a list of ids into a list. */
export function idsOf(value: unknown): string[] {
  return (Array.isArray(value) ? value : [value]).map(textOf).filter((id) => id !== '')
}

/** Parses a date string or a timestamp into milliseconds since the epoch; undefined if it is invalid. */
export function momentOf(value: unknown): number | undefined {
  const ms = typeof value === 'number' ? value : Date.parse(textOf(value))
  return Number.isFinite(ms) ? ms : undefined
}

/** Parses a font weight, which is saved as a number or a string. */
export const weightOf = (value: unknown): number | undefined => numberOf(value, 100, 900)
