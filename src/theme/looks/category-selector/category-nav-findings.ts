import { filterRecords, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import type { ReviewFinding } from '../rules/finding'
import { homeHasCategoryGrid } from './category-nav'
import { navColorProblems } from './category-nav-colors'
import {
  type CategoryNav,
  type CategoryNavPage,
  designOf,
  getSavedCategoryNav,
  NAV_PAGES,
  resolveNav,
} from './category-nav-design'
import type { CategoryNavByPage } from './nav-before-change'

interface ReviewOptions {
  /** The store's categories. If missing, the number of categories and their images are not checked. */
  categories?: readonly { image?: unknown }[] | null
  /** The category selectors of all pages before the assistant's first change. */
  before?: CategoryNavByPage | null
  /**
   * Pages whose category selector the assistant has changed. Only these pages are compared with `before`; by default,
   * all pages are.
   */
  touched?: readonly CategoryNavPage[] | null
}

/** Returns design problems of the category selector, such as unreadable colours or too many tiles. */
export function categoryNavFindings(theme: StoreTheme, options: ReviewOptions = {}): ReviewFinding[] {
  const design = designOf(theme)
  const pages = NAV_PAGES.filter((page) => page !== 'home' || homeHasCategoryGrid(theme))
  return [
    ...(!hasCategoryNavDesign(theme) && wasRedesigned(design) ? [OLD_SELECTOR_FINDING] : []),
    ...pages.flatMap((page) => {
      const nav = resolveNav(design, page)
      return nav ? pageFindings(nav, page, theme, options) : []
    }),
  ]
}

/** Whether a design of the category selector is saved, even an empty one. */
export function hasCategoryNavDesign(theme: StoreTheme): boolean {
  const design = designOf(theme)
  return (['global', ...NAV_PAGES] as const).some((scope) => getSavedCategoryNav(design, scope) !== undefined)
}

const OLD_SELECTOR_FINDING: ReviewFinding = {
  severity: 'warn',
  page: 'categories',
  problem:
    "The category selector is still the app's old default while the rest of the app was redesigned (festive header, backgrounds or cards), so the Categories tab and category pages look like before.",
  fix: 'set_category_nav with a style that fits the catalog and the mood (shop-redesign skill: Category selector), colours from the new palette; then see_preview categories and categoryPage.',
}

function wasRedesigned({ header, background, pages, cards }: JsonRecord): boolean {
  const hasBackground =
    Boolean(background) || filterRecords(Object.values(recordOrEmpty(pages))).some((page) => page.background)
  return hasBackground || isRecord(recordOrEmpty(header).festive) || isRecord(cards)
}

function pageFindings(
  nav: CategoryNav,
  page: CategoryNavPage,
  theme: StoreTheme,
  options: ReviewOptions,
): ReviewFinding[] {
  const { categories, before, touched } = options
  const { border, indicator } = nav.colors
  const findings = navColorProblems(nav, theme, page).map((problem) =>
    error(
      `Category selector: ${problem}`,
      `set_category_nav scope ${page} with colours that read (labels 4.5:1, the indicator 3:1) in the page's mode.`,
    ),
  )
  if (nav.indicator === 'outline' && indicator !== undefined && indicator === border) {
    findings.push(
      error(
        `Category selector: the chosen outline and the normal border are the same colour (${border}), so shoppers cannot see which category is open.`,
        'set_category_nav colors.indicator a strong accent (or indicator filled).',
      ),
    )
  }
  if (categories) findings.push(...pictureFindings(nav, categories))
  if (categories && page === 'categories') findings.push(...sizeFindings(nav, categories.length))
  const initialNav = (touched ?? NAV_PAGES).includes(page) ? before?.[page] : null
  if (initialNav && JSON.stringify(navLook(initialNav)) === JSON.stringify(navLook(nav))) {
    const colors = Object.keys(nav.colors).length > 0 ? ', same colours' : ''
    findings.push(
      warning(
        `Category selector: the ${page} selector looks the same as before this redesign (${nav.style}, ${nav.indicator}${colors}): only spacing or motion changed.`,
        'Give it a new style or indicator and colours from the new palette (a different one from the last look).',
      ),
    )
  }
  return findings.map((finding) => ({ ...finding, page }))
}

type PageFinding = Omit<ReviewFinding, 'page'>

const error = (problem: string, fix: string): PageFinding => ({ severity: 'error', problem, fix })
const warning = (problem: string, fix: string): PageFinding => ({ severity: 'warn', problem, fix })

/** Styles of the category selector that consist of image tiles. */
const TILE_STYLES: readonly string[] = ['rounded-image', 'cards', 'grid', 'list']

function pictureFindings({ style, showImages }: CategoryNav, categories: readonly { image?: unknown }[]) {
  const missingCount = categories.filter(({ image }) => !image).length
  if (!showImages || categories.length === 0 || missingCount / categories.length < 0.5) return []
  const createFinding = TILE_STYLES.includes(style) ? error : warning
  return [
    createFinding(
      `Category selector: pictures are on (${style}) but ${missingCount} of ${categories.length} categories have no picture, so the tiles show empty placeholders.`,
      'set_category_nav style pills or tabs (or showImages false), or ask the merchant to add category pictures in their store.',
    ),
  ]
}

/** The maximum number of categories in a scrolling strip. */
const MAX_STRIP_CATEGORIES = 12

function sizeFindings({ style, columns, showAll }: CategoryNav, categoryCount: number): PageFinding[] {
  const entryCount = categoryCount + (showAll ? 1 : 0)
  const rowCount = Math.ceil(entryCount / columns)
  switch (style) {
    case 'tabs':
    case 'pills':
      if (entryCount <= MAX_STRIP_CATEGORIES) return []
      return [
        warning(
          `Category selector: ${entryCount} ${style} in one sideways strip; only about 4 to 5 show at once and the rest are hidden off screen.`,
          'Use style grid (columns 4 or 5) or rounded-image with size small, or position sidebar for tablets; keep tabs for 3 to 8 categories.',
        ),
      ]
    case 'rounded-image':
    case 'cards':
      if (entryCount <= MAX_STRIP_CATEGORIES) return []
      return [
        warning(
          `Category selector: ${entryCount} picture tiles in a sideways strip; most are off screen.`,
          'Use style grid with columns 4 or 5 (or size small) so shoppers see every category.',
        ),
      ]
    case 'grid':
      if (rowCount <= 3) return []
      return [
        warning(
          `Category selector: a ${columns}-column grid of ${entryCount} categories is ${rowCount} rows tall and pushes the products below the screen.`,
          'Raise columns to 5, use size small, or rounded-image (a sideways strip) for a long catalog.',
        ),
      ]
    case 'list':
      if (entryCount <= 6) return []
      return [
        warning(
          `Category selector: list stacks all ${entryCount} categories above the products (about ${entryCount * 56} points).`,
          'Use list only for up to 6 categories; pills, rounded-image or grid for more.',
        ),
      ]
  }
}

/** Returns the settings that make category selectors look different, without size, spacing and animation. */
function navLook({ style, indicator, shape, showImages, position, colors }: CategoryNav): Partial<CategoryNav> {
  return { style, indicator, shape, showImages, position, colors }
}
