import type { JsonRecord } from '../records'

const COLOR = /^(?:#[\da-fA-F]{3,8}|rgba?\([\d.,%\s]+\)|transparent)$/
// A service on this computer, such as the demo, has no certificate, so plain HTTP is accepted there.
const HTTPS_URL = /^(?:https:\/\/|http:\/\/127\.0\.0\.1[:/])\S+$/i

/** Whether the service and the store app accept this colour. That includes some that `parseColor` can't read. */
export function isColor(value: unknown): value is string {
  return typeof value === 'string' && COLOR.test(value.trim())
}

/** Whether the value is a list of two to four colours, as gradients need it. */
export function areGradientColors(value: unknown): value is string[] {
  return Array.isArray(value) && inRange(value.length, 2, 4) && value.every(isColor)
}

export function isHttpsUrl(value: unknown): value is string {
  return typeof value === 'string' && value.length <= 2000 && HTTPS_URL.test(value)
}

/** Schemes that run code, or open a file on the phone. */
const UNSAFE_SCHEMES = /^(?:javascript|vbscript|data|blob|file):/i

/** Whether a tap in the app can open the link: a web page, or another app's URL such as `mailto:`. */
export function isOpenableLink(text: string): boolean {
  return /^[a-z][a-z\d+.-]*:\S+$/i.test(text) && !UNSAFE_SCHEMES.test(text)
}

export function isNumber(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value)
}

/** Whether the value is a number from `least` to `most`, both included. Numeric strings are rejected. */
export function inRange(value: unknown, least: number, most: number): value is number {
  return isNumber(value) && value >= least && value <= most
}

export function clamp(value: number, least: number, most: number): number {
  return Math.min(Math.max(value, least), most)
}

/** Whether the value is a string of 1 to `max` characters, not counting whitespace around them. */
export function isFilledTextUpTo(value: unknown, max: number): value is string {
  return typeof value === 'string' && inRange(value.trim().length, 1, max)
}

export function isOneOf(value: unknown, values: readonly string[]): value is string {
  return typeof value === 'string' && values.includes(value)
}

/** Unix time in milliseconds, from such a number or a date string; null for anything else. */
export function parseTimestamp(value: unknown): number | null {
  const moment = typeof value === 'string' && value.trim() !== '' ? Date.parse(value) : value
  return isNumber(moment) ? moment : null
}

/** The record's unknown keys, as error messages list them; empty when all are known. */
export function unknownKeys(record: JsonRecord, known: readonly string[]): string {
  return Object.keys(record)
    .filter((key) => !known.includes(key))
    .join(', ')
}
