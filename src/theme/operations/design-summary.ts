import { getOwn, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { Block, StoreTheme } from '#shared/theme'
import { getAppTabs } from './bottom-tabs'
import { type BlockPlace, blocksAt, everyPlace, homeBlocks } from './places'
import { BLOCK_PAGES } from './theme-keys'

/** Summarises the design for the assistant: colours, home screen, tabs, and the main settings of each block. */
export function summarizeDesign(theme: StoreTheme): JsonRecord {
  const home = recordOrEmpty(getOwn(recordOrEmpty(theme?.screens), 'home'))
  const bar = recordOrEmpty(recordOrEmpty(theme?.navigation).bottomTabBar)
  const pages = BLOCK_PAGES.filter((page) => page !== 'home').map((page) => ({ screen: page }))
  const categories = everyPlace(theme).filter((place) => place.categoryId !== undefined)
  const pageBlocks = briefOf(theme, pages)
  const categoryBlocks = briefOf(theme, categories)
  return {
    colors: theme?.theme?.colors ?? {},
    home: {
      backgroundColor: home.backgroundColor,
      header: home.header,
      search: home.search,
      blocks: homeBlocks(theme).flatMap(briefBlock),
    },
    ...(pageBlocks && { pageBlocks }),
    ...(categoryBlocks && { categoryBlocks }),
    bottomTabs: {
      style: bar.style,
      // Include all settings of each tab, because set_tab_bar replaces the whole list.
      tabs: getAppTabs(theme).map((tab) => ({ ...tab, visible: tab.visible !== false })),
    },
    appLanguage: recordOrEmpty(theme?.meta).appLanguage,
  }
}

/** Returns short descriptions of blocks, keyed by page or category id; undefined when there are no blocks. */
function briefOf(theme: StoreTheme, places: BlockPlace[]): JsonRecord | undefined {
  const filled = places.filter((place) => blocksAt(theme, place).length > 0)
  if (filled.length === 0) return undefined
  return Object.fromEntries(
    filled.map((place) => [place.categoryId ?? place.screen, blocksAt(theme, place).flatMap(briefBlock)]),
  )
}

const BRIEF_KEYS = [
  'title',
  'heading',
  'text',
  'columns',
  'rows',
  'aspectRatio',
  'backgroundColor',
  'textColor',
  'layout',
]
const COUNTED_KEYS = ['images', 'items', 'banners']

function briefBlock(block: Block, position: number): JsonRecord[] {
  if (!isRecord(block)) return []
  const data = recordOrEmpty(block.data)
  const brief: JsonRecord = { position, id: block.id, type: block.type, visible: block.visible !== false }
  for (const key of BRIEF_KEYS) if (data[key] !== undefined && typeof data[key] !== 'object') brief[key] = data[key]
  for (const key of COUNTED_KEYS) if (Array.isArray(data[key])) brief[key] = data[key].length
  return [brief]
}
