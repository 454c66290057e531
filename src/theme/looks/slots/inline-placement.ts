import { DesignError } from '#shared/design-error'
import { clamp, isFiniteNumber, isInRange } from '#shared/designer/values'
import { isRecord, recordOrEmpty } from '#shared/records'

/**
 * A category page is a list of products. Blocks with an `inline` placement are shown between the rows of products,
 * other blocks above the products.
 */

/** The position of a block between products: once, or repeated after `every` products, at most `max` times. */
export type InlinePlacement = { afterProducts: number } | { every: number; max: number }

/** Limits for blocks between products. `minMax` and `maxMax` are the limits of `max`. */
export const INLINE_LIMITS = {
  minAfter: 1,
  maxAfter: 200,
  minEvery: 2,
  maxEvery: 100,
  minMax: 1,
  maxMax: 20,
  defaultMax: 5,
}

/**
 * Returns the saved placement of a block between products as the store app reads it, with clamped numbers; null for an
 * invalid placement.
 */
export function normalizeInline(saved: unknown): InlinePlacement | null {
  const { every, max, afterProducts } = recordOrEmpty(saved)
  const { minAfter, maxAfter, minEvery, maxEvery, minMax, maxMax, defaultMax } = INLINE_LIMITS
  if (isFiniteNumber(every)) {
    return {
      every: roundToRange(every, minEvery, maxEvery),
      max: isFiniteNumber(max) ? roundToRange(max, minMax, maxMax) : defaultMax,
    }
  }
  return isFiniteNumber(afterProducts) ? { afterProducts: roundToRange(afterProducts, minAfter, maxAfter) } : null
}

/** Returns the requested placement; null for a block above the products. Throws for an invalid placement. */
export function parseInlinePlacement(inline: unknown): InlinePlacement | null {
  if (inline === undefined) {
    throw new DesignError(
      'inline is needed: { afterProducts: 1-200 } (once, after that many products) or { every: 2-100, max: 1-20 } (repeating); null moves a block back above the products.',
    )
  }
  if (inline === null) return null
  const { value, problems } = checkInline(inline)
  if (value === null) throw new DesignError(`Nothing saved. ${problems.join(' ')}`)
  return value
}

/** Explains to the merchant where the block will be visible, in more detail than `summarizeInlinePlacement`. */
export function describeInlinePlacement(placement: InlinePlacement): string {
  if ('every' in placement) {
    const { every, max } = placement
    return `it repeats after every ${every} products, at most ${max} times, each at the end of a row`
  }
  const { afterProducts } = placement
  const rowEnd = afterProducts + (afterProducts % 2)
  return `it shows after product ${afterProducts}, moved down to the end of that row (2 columns: after ${rowEnd}); a category with fewer products does not show it`
}

export function summarizeInlinePlacement(placement: InlinePlacement | null): string {
  if (!placement) return 'above the products'
  return 'every' in placement
    ? `every ${placement.every} products (max ${placement.max})`
    : `after ${placement.afterProducts} products`
}

/** Validates a placement. Returns it in its stored form, or null and all problems. */
function checkInline(inline: unknown, path = 'inline'): { value: InlinePlacement | null; problems: string[] } {
  if (!isRecord(inline)) {
    return { value: null, problems: [`${path} must be { afterProducts: 1-200 } or { every: 2-100, max: 1-20 }.`] }
  }
  const { every, max, afterProducts } = inline
  const { minAfter, maxAfter, minEvery, maxEvery, minMax, maxMax } = INLINE_LIMITS
  const problems = Object.keys(inline)
    .filter((key) => !['afterProducts', 'every', 'max'].includes(key))
    .map((key) => `${path}.${key} is not a placement setting (afterProducts, every, max).`)
  const checkWholeNumber = (key: string, lowest: number, highest: number) => {
    if (Number.isInteger(inline[key]) && isInRange(inline[key], lowest, highest)) return
    problems.push(`${path}.${key} must be a whole number ${lowest} to ${highest}.`)
  }
  if (every !== undefined && afterProducts !== undefined) {
    problems.push(`${path}: give afterProducts (once) OR every (repeating), not both.`)
  }
  if (every !== undefined) {
    checkWholeNumber('every', minEvery, maxEvery)
    if (max !== undefined) checkWholeNumber('max', minMax, maxMax)
  } else if (afterProducts !== undefined) {
    checkWholeNumber('afterProducts', minAfter, maxAfter)
    if (max !== undefined) problems.push(`${path}.max only goes with every.`)
  } else {
    problems.push(`${path} must be { afterProducts } or { every, max? }.`)
  }
  return { value: problems.length > 0 ? null : normalizeInline(inline), problems }
}

const roundToRange = (value: number, min: number, max: number) => clamp(Math.round(value), min, max)
