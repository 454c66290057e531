import { DesignError } from '#shared/design-error'
import { isColor, isOneOf } from '#shared/designer/values'
import { type JsonRecord, nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { setPageBlocks } from '#theme/looks/slots/page-blocks'
import { reviewDesign } from '../review/review-design'
import { filterVisibleSections, getPageSectionLists } from '../review/saved-sections'
import {
  buildShowcase,
  SHOWCASE_COMPOSITIONS,
  type ShowcaseComposition,
  type ShowcasePalette,
  type ShowcaseTile,
} from './showcase-layouts'

interface ShowcaseRequest {
  composition: ShowcaseComposition
  title?: string
  /** Overrides single colours of the theme. */
  palette?: Partial<ShowcasePalette>
  /** The page to which the section is added. Defaults to the home page. */
  screen?: string
  position?: number
  /** URLs of images that the assistant has drawn, by category id. */
  art?: Readonly<Record<string, string>>
}

/**
 * Matches warnings of the design review that reject a showcase, as errors do: its layout is already used on the page,
 * or its text is directly on a photo.
 */
const REJECTED_WARNINGS = /Repeated layout|no overlay/

/** Adds a section with images of categories to a page. Throws if the design review finds a problem in this section. */
export function showcaseOp(theme: StoreTheme, tiles: readonly ShowcaseTile[], request: ShowcaseRequest): DesignResult {
  const { composition, title, palette = {}, position } = request
  const page = request.screen || 'home'
  const used = usedCompositions(theme, page)
  if (used.includes(composition)) {
    const unused = SHOWCASE_COMPOSITIONS.filter((name) => !used.includes(name)).join(', ')
    throw new DesignError(
      `The ${page} page already has a "${composition}" showcase. Vary the layout: use ${unused || 'a different section type'}.`,
    )
  }
  for (const [key, color] of Object.entries(palette)) {
    if (!isColor(color) || color.trim() === 'transparent') {
      throw new DesignError(`palette.${key} must be a colour such as #c2185b.`)
    }
  }
  const root = buildShowcase(composition, { tiles, title, palette: { ...paletteFromTheme(theme), ...palette } })
  const showcase = {
    composition,
    categoryIds: tiles.map(({ id }) => id),
    source: Object.keys(request.art ?? {}).length > 0 ? 'art' : 'photos',
  }
  const added = setPageBlocks(theme, page, { action: 'add', type: 'LayoutBlock', data: { root, showcase }, position })
  const problems = reviewDesign(added.theme)
    .filter(({ blockId }) => blockId === added.blockId)
    .filter(({ severity, problem }) => severity === 'error' || REJECTED_WARNINGS.test(problem))
  if (problems.length > 0) {
    const problemList = problems.map(({ problem, fix }) => `${problem} Fix: ${fix}`).join(' | ')
    throw new DesignError(`review_design found problems, so nothing was saved: ${problemList}`)
  }
  const names = tiles.map(({ name }) => name).join(', ')
  return { ...added, summary: `Added a ${composition} category showcase (${names}) to the ${page} page` }
}

function usedCompositions(theme: StoreTheme, page: string): unknown[] {
  const sections = getPageSectionLists(theme).find((list) => list.page === page)?.sections ?? []
  return filterVisibleSections(sections)
    .filter(({ type }) => type === 'LayoutBlock')
    .map(({ data }) => recordOrEmpty(data.showcase).composition)
    .filter((composition) => isOneOf(composition, SHOWCASE_COMPOSITIONS))
}

function paletteFromTheme(theme: StoreTheme): ShowcasePalette {
  const colors: JsonRecord = recordOrEmpty(recordOrEmpty(theme.theme).colors)
  const firstColor = (keys: string[], fallback: string) =>
    keys.map((key) => nonEmptyStringOrNull(colors[key])).find((color) => color !== null) ?? fallback
  return {
    accent: firstColor(['accent', 'primary'], '#7c3aed'),
    text: firstColor(['text'], '#111111'),
    surface: firstColor(['card', 'background'], '#ffffff'),
    background: firstColor(['background'], '#ffffff'),
  }
}
