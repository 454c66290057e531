import type { JsonRecord } from '#shared/records'
import { colorOf, listOr, numberOf } from '../look/saved-values'

/** The colours of an effect as a list, whether one or several are saved; `usual` when there are none. */
export function colorsOf({ colors, color }: JsonRecord, usual: string[]): string[] {
  const set = (Array.isArray(colors) ? listOr(colors) : [colors ?? color])
    .map(colorOf)
    .filter((one) => one !== undefined)
  return set.length > 0 ? set : usual
}

export const seconds = (value: unknown, usual: number) => `${(numberOf(value, 800, 15_000) ?? usual) / 1000}s`
