import type { JsonRecord } from '#shared/records'
import { colorOf, listOr, numberOf } from '../look/saved-values'

/** Returns the colours of an effect, which are saved as one colour or as a list; `fallback` when there are none. */
export function colorsOf({ colors, color }: JsonRecord, fallback: string[]): string[] {
  const set = (Array.isArray(colors) ? listOr(colors) : [colors ?? color])
    .map(colorOf)
    .filter((one) => one !== undefined)
  return set.length > 0 ? set : fallback
}

export const seconds = (value: unknown, fallback: number) => `${(numberOf(value, 800, 15_000) ?? fallback) / 1000}s`
