import { numberOf, textOf } from '../look/saved-values'

/** Parses an aspect ratio, such as "2:1" or 2, into width divided by height. */
export function ratioOf(value: unknown): number | undefined {
  const [width, height] = textOf(value).split(/[:/]/).map(Number)
  return numberOf(height ? (width ?? 0) / height : width || undefined, 0.3, 5)
}
