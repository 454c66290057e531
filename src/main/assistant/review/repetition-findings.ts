import { isHttpsUrl } from '#shared/designer/values'
import { recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { createWarningFinding, type ReviewFinding } from '#theme/looks/rules/finding'
import {
  filterVisibleSections,
  formatSectionListLocation,
  getReviewedSectionLists,
  type SavedSection,
} from './saved-sections'

/**
 * Returns the composition (layout) of an image, such as "split-diagonal"; null or undefined if the assistant didn't
 * create the image.
 */
export type GetImageComposition = (url: string) => string | null | undefined

/** Finds banners on the same page that share a layout, such as "split-diagonal". */
export function repeatedLayoutFindings(theme: StoreTheme, compositionOf: GetImageComposition): ReviewFinding[] {
  return findRepeatedLayouts(
    theme,
    (section) => [...new Set(pictureUrls(section.data))].map(compositionOf),
    (count, composition) =>
      `Repeated layout: ${count} banners on this page share the "${composition}" composition, so they look like copies of each other.`,
    'Redraw all but one with create_poster in a different composition (each banner its own: e.g. centered-stack, split-diagonal, badge-sticker, type-numerals), keeping the shared palette, then update the block.',
  )
}

/** Finds category showcases on the same page that share a layout. */
export function repeatedShowcaseFindings(theme: StoreTheme): ReviewFinding[] {
  return findRepeatedLayouts(
    theme,
    ({ type, data }) => {
      const { composition } = recordOrEmpty(data.showcase)
      return type === 'LayoutBlock' && typeof composition === 'string' ? [composition] : []
    },
    (count, composition) =>
      `Repeated layout: ${count} category showcases on this page use the "${composition}" composition.`,
    'Rebuild all but one with add_category_showcase in a different composition (grid-2x2, mosaic-1-2, circle-scroll, overlap-cards, caption-bars, diagonal-split) and remove the copy.',
  )
}

/** Returns a warning for each layout that a list of sections uses more than once, placed at the second section. */
function findRepeatedLayouts(
  theme: StoreTheme,
  getLayouts: (section: SavedSection) => (string | null | undefined)[],
  describeProblem: (count: number, layout: string) => string,
  fix: string,
): ReviewFinding[] {
  return getReviewedSectionLists(theme).flatMap((list) => {
    const sectionsByLayout = new Map<string, SavedSection[]>()
    for (const section of filterVisibleSections(list.sections)) {
      for (const layout of getLayouts(section)) {
        if (layout) sectionsByLayout.set(layout, [...(sectionsByLayout.get(layout) ?? []), section])
      }
    }
    const page = `${list.page}${formatSectionListLocation(list)}`
    return [...sectionsByLayout]
      .filter(([, sections]) => sections.length > 1)
      .map(([layout, sections]) =>
        createWarningFinding({ page, blockId: sections[1]?.id }, describeProblem(sections.length, layout), fix),
      )
  })
}

const MAX_DEPTH = 5

/** Returns all HTTPS URLs in a section's data, except those nested too deeply. */
function pictureUrls(value: unknown, depth = 0): string[] {
  if (isHttpsUrl(value)) return [value]
  if (typeof value !== 'object' || value === null || depth > MAX_DEPTH) return []
  return Object.values(value).flatMap((inner) => pictureUrls(inner, depth + 1))
}
