import { isHttpsAddress } from '#shared/designer/values'
import { recordOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { type ReviewFinding, warning } from '#theme/looks/rules/finding'
import { everyList, placeOnPage, type SavedSection, shownSections } from './saved-sections'

/** How a picture is laid out; nothing for a picture that the assistant did not draw. */
export type CompositionOf = (address: string) => string | null | undefined

/** Banners of one page that are drawn in the same layout. */
export function repeatedLayoutFindings(theme: StoreTheme, compositionOf: CompositionOf): ReviewFinding[] {
  return repeated(
    theme,
    (section) => [...new Set(pictureUrls(section.data))].map(compositionOf),
    (count, composition) =>
      `Repeated layout: ${count} banners on this page share the "${composition}" composition, so they look like copies of each other.`,
    'Redraw all but one with create_poster in a different composition (each banner its own: e.g. centered-stack, split-diagonal, badge-sticker, type-numerals), keeping the shared palette, then update the block.',
  )
}

/** Category showcases of one page that are built in the same layout. */
export function repeatedShowcaseFindings(theme: StoreTheme): ReviewFinding[] {
  return repeated(
    theme,
    ({ type, data }) => {
      const { composition } = recordOr(data.showcase)
      return type === 'LayoutBlock' && typeof composition === 'string' ? [composition] : []
    },
    (count, composition) =>
      `Repeated layout: ${count} category showcases on this page use the "${composition}" composition.`,
    'Rebuild all but one with add_category_showcase in a different composition (grid-2x2, mosaic-1-2, circle-scroll, overlap-cards, caption-bars, diagonal-split) and remove the copy.',
  )
}

/** One warning for each layout that a place has more than once, on the section where it comes the second time. */
function repeated(
  theme: StoreTheme,
  layoutsOf: (section: SavedSection) => (string | null | undefined)[],
  problemOf: (count: number, layout: string) => string,
  fix: string,
): ReviewFinding[] {
  return everyList(theme).flatMap((list) => {
    const sectionsBy = new Map<string, SavedSection[]>()
    for (const section of shownSections(list.sections)) {
      for (const layout of layoutsOf(section)) {
        if (layout) sectionsBy.set(layout, [...(sectionsBy.get(layout) ?? []), section])
      }
    }
    return [...sectionsBy].flatMap(([layout, sections]) => {
      const place = { page: `${list.page}${placeOnPage(list)}`, blockId: sections[1]?.id }
      return sections.length > 1 ? [warning(place, problemOf(sections.length, layout), fix)] : []
    })
  })
}

const MAX_DEPTH = 5

/** The addresses in a section's data, in their order; lists and records nested deeper are left out. */
function pictureUrls(value: unknown, depth = 0): string[] {
  if (isHttpsAddress(value)) return [value]
  if (typeof value !== 'object' || value === null || depth > MAX_DEPTH) return []
  return Object.values(value).flatMap((inner) => pictureUrls(inner, depth + 1))
}
