import { getOwn, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { Block, StoreTheme } from '#shared/theme'
import { getAppTabs } from './bottom-tabs'
import { type BlockPlace, blocksAt, everyPlace, homeBlocks } from './places'
import { BLOCK_PAGES } from './theme-keys'

/** Summarises the design for the assistant: colours, home screen, tabs, and the main settings of each block. */
export function summarize(theme: StoreTheme): JsonRecord {
  const home = recordOrEmpty(getOwn(recordOrEmpty(theme?.screens), 'home'))
  const bar = recordOrEmpty(recordOrEmpty(theme?.navigation).bottomTabBar)
  const pages = BLOCK_PAGES.filter((page) => page !== 'home').map((page) => ({ screen: page }))
  const categories = everyPlace(theme).filter((place) => place.categoryId !== undefined)
  const pageBlocks = summarizeBlocksByPlace(theme, pages)
  const categoryBlocks = summarizeBlocksByPlace(theme, categories)
  return {
    colors: theme?.theme?.colors ?? {},
    home: {
      backgroundColor: home.backgroundColor,
      header: home.header,
      search: home.search,
      blocks: homeBlocks(theme).flatMap(summarizeBlock),
    },
    ...(pageBlocks && { pageBlocks }),
    ...(categoryBlocks && { categoryBlocks }),
    bottomTabs: {
      style: bar.style,
      tabs: getAppTabs(theme).map(({ id, label, icon, visible }) => ({ id, label, icon, visible: visible !== false })),
    },
    appLanguage: recordOrEmpty(theme?.meta).appLanguage,
  }
}

/** Returns short descriptions of blocks, keyed by page or category id; undefined when there are no blocks. */
function summarizeBlocksByPlace(theme: StoreTheme, places: BlockPlace[]): JsonRecord | undefined {
  const nonEmptyPlaces = places.filter((place) => blocksAt(theme, place).length > 0)
  if (nonEmptyPlaces.length === 0) return undefined
  return Object.fromEntries(
    nonEmptyPlaces.map((place) => [place.categoryId ?? place.screen, blocksAt(theme, place).flatMap(summarizeBlock)]),
  )
}

const SUMMARY_KEYS = [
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

function summarizeBlock(block: Block, position: number): JsonRecord[] {
  if (!isRecord(block)) return []
  const data = recordOrEmpty(block.data)
  const summary: JsonRecord = { position, id: block.id, type: block.type, visible: block.visible !== false }
  for (const key of SUMMARY_KEYS) if (data[key] !== undefined && typeof data[key] !== 'object') summary[key] = data[key]
  for (const key of COUNTED_KEYS) if (Array.isArray(data[key])) summary[key] = data[key].length
  return [summary]
}
