import type { JsonRecord } from '#shared/records'
import { listOrEmpty, parseColorString, parseNumber } from '../look/saved-values'

/** Returns the colours of an effect, which are saved as one colour or as a list; `fallback` when there are none. */
export function parseEffectColors({ colors, color }: JsonRecord, fallback: string[]): string[] {
  const savedColors = (Array.isArray(colors) ? listOrEmpty(colors) : [colors ?? color])
    .map(parseColorString)
    .filter((one) => one !== undefined)
  return savedColors.length > 0 ? savedColors : fallback
}

export const seconds = (value: unknown, fallback: number) => `${(parseNumber(value, 800, 15_000) ?? fallback) / 1000}s`
