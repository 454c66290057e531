import { numberOf, textOf } from '../look/saved-values'

/** Width divided by height, from "2:1" or from a number. */
export function ratioOf(value: unknown): number | undefined {
  const [width, height] = textOf(value).split(/[:/]/).map(Number)
  return numberOf(height ? (width ?? 0) / height : width || undefined, 0.3, 5)
}
