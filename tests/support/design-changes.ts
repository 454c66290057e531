import { filterRecords, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { setAppTheme } from '#theme/looks/app/app-theme'
import { themeFromBanner } from '#theme/looks/bars/banner-theme'
import { setFestiveHeader } from '#theme/looks/bars/festive-header'
import { setCopy } from '#theme/looks/built-in-pages/app-texts'
import { placeCategoryBlock } from '#theme/looks/slots/category-blocks'
import { addLayoutBlock } from '#theme/looks/slots/page-blocks'
import { setPageSlot } from '#theme/looks/slots/page-slots'
import type { DesignOperation } from '../../src/main/assistant/design/save-path'
import { opFor } from '../../src/main/assistant/designer/manual-changes'
import { EXAMPLE_FEATURE_CHANGES } from '../../src/main/assistant/designer/test-changes'
import { showcaseOp } from '../../src/main/assistant/media/showcase'

const BANNER = { dominant: '#db2777', accent: '#f59e0b', swatches: [] }
const TILES = ['Cups', 'Pots'].map((name, id) => ({ id: String(id), name, image: 'https://shop.example/a.jpg' }))

/** An example call of each function that changes a design, by name. */
export const EXAMPLE_DESIGN_CHANGES: Readonly<Record<string, DesignOperation>> = {
  ...Object.fromEntries(EXAMPLE_FEATURE_CHANGES.map(featureChange)),
  appTheme: (theme) => setAppTheme(theme, { colors: { background: '#0b0b0f', text: '#f5f5f5' } }),
  festiveHeader: (theme) => setFestiveHeader(theme, { preset: 'diwali' }),
  bannerTheme: (theme) => themeFromBanner(theme, BANNER),
  appTexts: (theme) => setCopy(theme, { 'cart.title': 'Basket' }),
  pageSlot: (theme) => setPageSlot(theme, { page: 'cart', slot: 'top', action: 'add', blocks: [{ type: 'Spacer' }] }),
  categoryBlock: (theme) => placeCategoryBlock(theme, { type: 'Spacer', inline: { every: 4 } }),
  layoutBlock: (theme) => addLayoutBlock(theme, { root: { type: 'Text', text: 'Hello' } }),
  showcase: (theme) => showcaseOp(theme, TILES, { composition: 'grid-2x2' }),
}

function featureChange([id, patch, scope]: (typeof EXAMPLE_FEATURE_CHANGES)[number]): [string, DesignOperation] {
  return [id, opFor({ kind: 'feature', id, scope: id === 'sectionStyle' ? 'home-0' : scope, patch })]
}

const PAGES = ['home', 'category', 'cart', 'wishlist', 'profile', 'orders', 'search', 'custom']
const SECTIONS_ON_A_PAGE = 25
const TEXTS_IN_A_SECTION = 26

/** Returns a design of 500 KB with 200 sections, which are copies of the sections in `theme`. */
export function createLargeTheme(theme: StoreTheme): StoreTheme {
  const blocks = filterRecords(theme.screens?.home?.blocks)
  const items = Array.from({ length: TEXTS_IN_A_SECTION }, (_, id) => ({ id, text: 'Words '.repeat(12) }))
  const createBlocks = (page: string) =>
    Array.from({ length: SECTIONS_ON_A_PAGE }, (_, index) => {
      const block = blocks[index % blocks.length]
      return { ...block, id: `${page}-${index}`, data: { ...recordOrEmpty(block?.data), items } }
    })
  const screens = Object.fromEntries(
    PAGES.map((page) => [page, { ...theme.screens?.[page], blocks: createBlocks(page) }]),
  )
  return { ...theme, screens: { ...theme.screens, ...screens } }
}
