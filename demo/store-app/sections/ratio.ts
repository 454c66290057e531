import { parseNumber, parseText } from '../look/saved-values'

/** Parses an aspect ratio, such as "2:1" or 2, into width divided by height. */
export function parseAspectRatio(value: unknown): number | undefined {
  const [width, height] = parseText(value).split(/[:/]/).map(Number)
  return parseNumber(height ? (width ?? 0) / height : width || undefined, 0.3, 5)
}
