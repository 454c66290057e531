import type { JsonRecord } from '../records'

const COLOR = /^(?:#[\da-fA-F]{3,8}|rgba?\([\d.,%\s]+\)|transparent)$/
// Allow plain HTTP on this computer, since a local service, such as the demo, has no certificate.
const HTTPS_URL = /^(?:https:\/\/|http:\/\/127\.0\.0\.1[:/])\S+$/i

/** Whether the service and the store app accept the colour. `parseColor` can't parse all accepted colours. */
export function isColor(value: unknown): value is string {
  return typeof value === 'string' && COLOR.test(value.trim())
}

/** Whether the value is a list of two to four colours, as required for gradients. */
export function isGradientColorList(value: unknown): value is string[] {
  return Array.isArray(value) && isInRange(value.length, 2, 4) && value.every(isColor)
}

export function isHttpsUrl(value: unknown): value is string {
  return typeof value === 'string' && value.length <= 2000 && HTTPS_URL.test(value)
}

/** URL schemes that run code, or open a file on the phone. */
export const UNSAFE_SCHEMES = /^(?:javascript|vbscript|data|blob|file):/i

const VIDEO_SOURCES = [
  ['youtube', /\b(?:youtube(?:-nocookie)?\.com|youtu\.be)\//i],
  ['vimeo', /\bvimeo\.com\//i],
  ['url', /\.(?:mp4|mov|webm)\b/i],
] as const

/**
 * Returns the `source` of a video section for a link, which selects the player in the app; undefined for an unknown
 * link.
 */
export function getVideoSource(videoUrl: unknown): string | undefined {
  return VIDEO_SOURCES.find(([, link]) => link.test(String(videoUrl)))?.[0]
}

export function isFiniteNumber(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value)
}

/** Whether the value is a number from `min` to `max`, inclusive. Numeric strings are rejected. */
export function isInRange(value: unknown, min: number, max: number): value is number {
  return isFiniteNumber(value) && value >= min && value <= max
}

export function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max)
}

/** Whether the value is a string of 1 to `max` characters after trimming. */
export function isNonEmptyStringUpTo(value: unknown, max: number): value is string {
  return typeof value === 'string' && isInRange(value.trim().length, 1, max)
}

export function isOneOf(value: unknown, values: readonly string[]): value is string {
  return typeof value === 'string' && values.includes(value)
}

/** Converts a date string or a timestamp to Unix time in milliseconds; returns null for anything else. */
export function toTime(value: unknown): number | null {
  const timestamp = typeof value === 'string' && value.trim() !== '' ? Date.parse(value) : value
  return isFiniteNumber(timestamp) ? timestamp : null
}

/** Returns the record's unknown keys for an error message, separated by commas; empty if all keys are known. */
export function formatUnknownKeys(record: JsonRecord, knownKeys: readonly string[]): string {
  return Object.keys(record)
    .filter((key) => !knownKeys.includes(key))
    .join(', ')
}
