import type { JsonRecord } from '#shared/records'
import { type InlinePlacement, normalizeInline } from '#theme/looks/slots/inline-placement'
import { filterRecords, parseNumber, recordOrEmpty } from '../../look/saved-values'
import type { Product } from '../../service'

/** A section with its position between the rows of products. */
export interface InlineSection {
  block: JsonRecord
  placement: InlinePlacement
}

const MAX_INLINE_SECTIONS = 20

/** Splits the sections of a category page into those between the products and those above them. */
export function splitCategorySections(...lists: unknown[]): { above: JsonRecord[]; between: InlineSection[] } {
  const all = lists.flatMap(filterRecords).map((block) => ({ block, placement: normalizeInline(block.inline) }))
  return {
    above: all.filter(({ placement }) => !placement).map(({ block }) => block),
    between: all.filter((entry): entry is InlineSection => entry.placement !== null).slice(0, MAX_INLINE_SECTIONS),
  }
}

/** Returns the sections between search results, by default after every six products. */
export function getSectionsBetweenResults(blocks: unknown): InlineSection[] {
  return filterRecords(blocks)
    .slice(0, MAX_INLINE_SECTIONS)
    .map((block) => {
      const { afterProducts, every, max } = recordOrEmpty(block.inline)
      const after = parseNumber(afterProducts, 1, 500)
      const placement =
        after !== undefined && every === undefined
          ? { afterProducts: Math.round(after) }
          : { every: Math.round(parseNumber(every, 1, 50) ?? 6), max: Math.round(parseNumber(max, 1, 20) ?? 3) }
      return { block, placement }
    })
}

/** Splits products into groups, each followed by its sections. Groups always end with a full row. */
export function splitProductsAtSections(
  products: readonly Product[],
  between: readonly InlineSection[],
  perRow: number,
) {
  const blocksByEnd = new Map<number, JsonRecord[]>()
  for (const { block, placement } of between) {
    const isRepeated = 'every' in placement
    const step = isRepeated ? placement.every : placement.afterProducts
    const repetitions = isRepeated ? placement.max : 1
    for (let repetition = 1; repetition <= repetitions && step * repetition <= products.length; repetition++) {
      const end = Math.ceil((step * repetition) / perRow) * perRow
      // Each repetition of a section needs a unique id.
      const section = repetition === 1 ? block : { ...block, id: `${block.id}--${repetition}` }
      blocksByEnd.set(end, [...(blocksByEnd.get(end) ?? []), section])
    }
  }
  const ends = [...blocksByEnd.keys()].sort((a, b) => a - b)
  const groups = ends.map((end, index) => ({
    products: products.slice(ends[index - 1] ?? 0, end),
    blocks: blocksByEnd.get(end) ?? [],
  }))
  const rest = products.slice(ends.at(-1) ?? 0)
  return rest.length > 0 || groups.length === 0 ? [...groups, { products: rest, blocks: [] }] : groups
}
