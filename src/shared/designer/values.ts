import type { JsonRecord } from '../records'

const COLOR = /^(?:#[\da-fA-F]{3,8}|rgba?\([\d.,%\s]+\)|transparent)$/
// A service on this very computer, such as the demo, has no certificate.
const HTTPS_ADDRESS = /^(?:https:\/\/|http:\/\/127\.0\.0\.1[:/])\S+$/i

/** A colour as the service and the store app take it. Its digits need not make a colour that can be measured. */
export function isColor(value: unknown): value is string {
  return typeof value === 'string' && COLOR.test(value.trim())
}

/** Two to four colours, as a gradient takes them. */
export function areGradientColors(value: unknown): value is string[] {
  return Array.isArray(value) && inRange(value.length, 2, 4) && value.every(isColor)
}

export function isHttpsAddress(value: unknown): value is string {
  return typeof value === 'string' && value.length <= 2000 && HTTPS_ADDRESS.test(value)
}

/** These run what stands in them, or open a file of the phone. */
const NO_PAGE = /^(?:javascript|vbscript|data|blob|file):/i

/** Whether a tap in the app can open it: a web page, or another app's address such as `mailto:`. */
export function isWholeLink(text: string): boolean {
  return /^[a-z][a-z\d+.-]*:\S+$/i.test(text) && !NO_PAGE.test(text)
}

export function isNumber(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value)
}

/** A number from `least` to `most`, both included; a number written as a text is none. */
export function inRange(value: unknown, least: number, most: number): value is number {
  return isNumber(value) && value >= least && value <= most
}

/** The number itself, or the nearer end of the range that it lies outside of. */
export function clamp(value: number, least: number, most: number): number {
  return Math.min(Math.max(value, least), most)
}

/** A text with words in it that is no longer than that; blanks around them don't count. */
export function isWordsUpTo(value: unknown, max: number): value is string {
  return typeof value === 'string' && inRange(value.trim().length, 1, max)
}

export function isOneOf(value: unknown, values: readonly string[]): value is string {
  return typeof value === 'string' && values.includes(value)
}

/** Milliseconds since 1970, from a number of them or from a date and time; null for anything else. */
export function momentOf(value: unknown): number | null {
  const moment = typeof value === 'string' && value.trim() !== '' ? Date.parse(value) : value
  return isNumber(moment) ? moment : null
}

/** The record's names that are not among the known ones, as refusals list them; an empty text when all are known. */
export function unknownKeys(record: JsonRecord, known: readonly string[]): string {
  return Object.keys(record)
    .filter((key) => !known.includes(key))
    .join(', ')
}
