import { parseColor } from '#shared/colors'
import { clamp } from '#shared/designer/values'
import type { NumberRule } from '#shared/looks/rules'
import { getOwn, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'

export { filterRecords, listOrEmpty, recordOrEmpty } from '#shared/records'

/**
 * Parsers for saved settings, which may come from an assistant or from an older version of the app. A missing or
 * invalid value counts as not set, and a number out of range becomes the nearest allowed one.
 */

/** Returns the nested object at a path of keys; an empty object when part of the path is missing. */
export function getRecordAtPath(value: unknown, ...path: string[]): JsonRecord {
  return recordOrEmpty(path.reduce<unknown>((nested, key) => recordOrEmpty(nested)[key], value))
}

/** Merges settings deeply. Values in `overrides` win, except null and undefined. */
export function mergeSettings(base: unknown, overrides: unknown): JsonRecord {
  const merged = Object.entries(recordOrEmpty(overrides))
    .filter(([, value]) => value !== null && value !== undefined)
    .map(([key, value]) => {
      const baseValue = getOwn(recordOrEmpty(base), key)
      return [key, isRecord(value) && isRecord(baseValue) ? mergeSettings(baseValue, value) : value]
    })
  return { ...recordOrEmpty(base), ...Object.fromEntries(merged) }
}

/** Returns a trimmed string, or a number as a string; an empty string for anything else. */
export function parseText(value: unknown): string {
  if (typeof value === 'number' && Number.isFinite(value)) return String(value)
  return typeof value === 'string' ? value.trim() : ''
}

/** Returns the first value that is a non-empty text; an empty string if there is none. */
export const findFirstText = (...values: unknown[]): string => values.map(parseText).find((text) => text !== '') ?? ''

/** Parses a number or a numeric string and clamps it to the bounds; undefined for anything else. */
export function parseNumber(value: unknown, min = -Infinity, max = Infinity): number | undefined {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value
  if (typeof number !== 'number' || !Number.isFinite(number)) return undefined
  return clamp(number, min, max)
}

/** Looks up a saved name in a table, ignoring inherited properties such as "constructor". */
export const lookUpByName = <T>(table: Readonly<Record<string, T>>, name: unknown): T | undefined =>
  getOwn(table, parseText(name))

/** Like `parseNumber`, with the bounds from a setting's rule. Values in the app's `design` are already clamped. */
export function parseNumberByRule(value: unknown, { min, max, int }: NumberRule): number | undefined {
  const number = parseNumber(value, min, max)
  return number !== undefined && int ? Math.round(number) : number
}

export function parseChoice<T extends string>(value: unknown, choices: readonly T[]): T | undefined {
  return choices.find((choice) => choice === value)
}

/** Returns the value if it is a valid colour, else undefined. */
export function parseColorString(value: unknown): string | undefined {
  const text = parseText(value)
  return text === 'transparent' || parseColor(text) ? text : undefined
}

/** Returns the first value that is a valid colour. */
export function findFirstColor(...values: unknown[]): string | undefined {
  return values.map(parseColorString).find((color) => color !== undefined)
}

/** Returns the value if it is a web URL or an image data URL, else undefined. */
export function parseMediaUrl(value: unknown): string | undefined {
  const text = parseText(value)
  return /^(https?:\/\/|data:image\/)\S+$/i.test(text) ? text : undefined
}

/** Returns a web, `mailto:` or `tel:` URL that is safe to open, else undefined. Adds a missing "https://". */
export function parseLinkUrl(value: unknown): string | undefined {
  const text = parseText(value)
  const url = /^[\w-]+(\.[\w-]+)+(\/|$)/.test(text) ? `https://${text}` : text
  return /^(https?:\/\/|mailto:|tel:)\S+$/i.test(url) ? url : undefined
}

/** Parses a single id or a list of ids into a list. */
export function parseIds(value: unknown): string[] {
  return (Array.isArray(value) ? value : [value]).map(parseText).filter((id) => id !== '')
}

/** Parses a date string or a timestamp into milliseconds since the epoch; undefined if it is invalid. */
export function toEpochMs(value: unknown): number | undefined {
  const ms = typeof value === 'number' ? value : Date.parse(parseText(value))
  return Number.isFinite(ms) ? ms : undefined
}

/** Parses a font weight, which is saved as a number or a string. */
export const parseFontWeight = (value: unknown): number | undefined => parseNumber(value, 100, 900)
