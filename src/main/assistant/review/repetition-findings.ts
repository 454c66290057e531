import { isHttpsAddress } from '#shared/designer/values'
import { recordOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { type ReviewFinding, warning } from '#theme/looks/rules/finding'
import { everyList, placeOnPage, type SavedSection, shownSections } from './saved-sections'

/** Returns the layout of a picture; null or undefined when the assistant did not draw it. */
export type CompositionOf = (address: string) => string | null | undefined

/** Finds banners of one page that have the same layout. */
export function repeatedLayoutFindings(theme: StoreTheme, compositionOf: CompositionOf): ReviewFinding[] {
  return repeated(
    theme,
    (section) => [...new Set(pictureUrls(section.data))].map(compositionOf),
    (count, composition) =>
      `Repeated layout: ${count} banners on this page share the "${composition}" composition, so they look like copies of each other.`,
    'Redraw all but one with create_poster in a different composition (each banner its own: e.g. centered-stack, split-diagonal, badge-sticker, type-numerals), keeping the shared palette, then update the block.',
  )
}

/** Finds category showcases of one page that have the same layout. */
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

/** Returns a warning for each layout that a list of sections has more than once, on the second section with it. */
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

/** The HTTPS URLs in a section's data, in their order. Those nested too deep are left out. */
function pictureUrls(value: unknown, depth = 0): string[] {
  if (isHttpsAddress(value)) return [value]
  if (typeof value !== 'object' || value === null || depth > MAX_DEPTH) return []
  return Object.values(value).flatMap((inner) => pictureUrls(inner, depth + 1))
}
