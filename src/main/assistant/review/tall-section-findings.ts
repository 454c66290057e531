import { isFiniteNumber } from '#shared/designer/values'
import { isRecord, type JsonRecord, listOrEmpty, numberOr, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { createFinding, type ReviewFinding } from '#theme/looks/rules/finding'
import { filterVisibleSections, getPageSectionLists } from './saved-sections'

/** In points, like all sizes in this file. */
const PHONE_WIDTH = 402
const TALL_HEIGHT = 580
const SCREEN_HEIGHT = 750

/** Finds custom sections that fill most of a phone's screen. */
export function tallSectionFindings(theme: StoreTheme): ReviewFinding[] {
  return getPageSectionLists(theme).flatMap(({ page, sections }) =>
    filterVisibleSections(sections).flatMap(({ id, type, data }) => {
      const height = type === 'LayoutBlock' ? Math.round(estimateHeight(data.root)) : 0
      if (height <= TALL_HEIGHT) return []
      return [
        createFinding(
          height > SCREEN_HEIGHT ? 'error' : 'warn',
          { page, blockId: id },
          `This custom section is about ${height} points tall (a phone screen shows about 750 under the bars): it pushes the products far down.`,
          data.showcase
            ? 'add_category_showcase again with a compact composition (grid-2x2, circle-scroll or mosaic-1-2), or fewer categories, and remove this one.'
            : 'Make the pictures shorter (aspectRatio 3 or more), put tiles two per row, or split the section.',
        ),
      ]
    }),
  )
}

const MAX_DEPTH = 8

/** Estimates the rendered height of a node in a custom section. */
function estimateHeight(node: unknown, width = PHONE_WIDTH, depth = 0): number {
  if (!isRecord(node) || depth > MAX_DEPTH) return 0
  const { type, height, aspectRatio, size, numberOfLines } = node
  if (isFiniteNumber(height)) return height
  const heightFromRatio = isFiniteNumber(aspectRatio) && aspectRatio > 0 ? width / aspectRatio : null
  switch (type) {
    case undefined:
    case 'Container':
      return heightFromRatio ?? contentHeight(node, width, depth)
    case 'Text':
      return numberOr(size, 14) * 1.3 * numberOr(numberOfLines, 1)
    case 'Image':
      return heightFromRatio ?? 120
    case 'Button':
      return 44
    case 'Icon':
      return numberOr(size, 20)
    case 'Spacer':
      return numberOr(size, 16)
    case 'Divider':
      return 1
    default:
      return 0
  }
}

function contentHeight(box: JsonRecord, width: number, depth: number): number {
  const children = listOrEmpty(box.children)
  const padding = 2 * (numberOr(box.padding, 0) + numberOr(box.paddingVertical, 0))
  const gaps = numberOr(box.gap, 0) * Math.max(children.length - 1, 0)
  const isRow = box.direction === 'row'
  const getChildWidth = (child: unknown) => {
    if (!isRow) return width
    // A scrolling row shows two of its children and part of the next.
    return box.scroll ? numberOr(recordOrEmpty(child).width, width / 2.4) : (width - gaps) / children.length
  }
  const heights = children.map((child) => estimateHeight(child, getChildWidth(child), depth + 1))
  return padding + (isRow ? Math.max(0, ...heights) : gaps + heights.reduce((sum, height) => sum + height, 0))
}
