import { DesignError } from '#shared/design-error'
import {
  cloneJson,
  getOwn,
  isRecord,
  isReservedName,
  type JsonRecord,
  listOrEmpty,
  recordOrEmpty,
} from '#shared/records'
import type { Block, StoreTheme } from '#shared/theme'
import { BLOCK_PAGES, CHECKOUT_LOCKED, LOCKED_PAGES } from './theme-keys'

/** The location of a list of blocks: a page or, with `categoryId`, the page of a single category. */
export interface BlockPlace {
  screen: string
  categoryId?: string
}

/** Limits a block operation to a page or category. Without either, a block is searched for on all pages. */
export interface BlockScope {
  page?: string
  categoryId?: string | number | null
}

interface FoundBlock extends BlockPlace {
  blocks: Block[]
  index: number
  block: Block
}

/**
 * Finds a block by id. Searches only the page or category in `scope` or, without a scope, all pages, starting with
 * home. Throws if there is no such block.
 */
export function findBlock(theme: StoreTheme, blockId: string, scope?: BlockScope): FoundBlock {
  const requested = scope && checkScope(scope)
  const others = everyPlace(theme).filter((place) => !isHome(place))
  for (const place of requested ? [requested] : [{ screen: 'home' }, ...others]) {
    const blocks = blocksAt(theme, place)
    const index = blocks.findIndex((entry) => isRecord(entry) && entry.id === blockId)
    const block = blocks[index]
    if (!block) continue
    if (place.categoryId === undefined) assertEditablePage(place.screen)
    return { ...place, blocks, index, block }
  }
  const where = requested ? `the ${whereLabel(requested)}` : 'any page'
  throw new DesignError(`No block with id "${blockId}" on ${where}. Call get_app_design to see the block ids.`)
}

/**
 * Like `findBlock`, but without a scope also searches the slots of built-in pages. Returns references into `theme`, not
 * copies, so that the caller can change the block in place.
 */
export function findAnywhere(theme: StoreTheme, blockId: string, scope?: BlockScope): FoundBlock & { slot?: string } {
  try {
    return findBlock(theme, blockId, scope)
  } catch (error) {
    const slotMatch = scope && checkScope(scope) ? undefined : findInSlots(theme, blockId)
    if (slotMatch) return slotMatch
    throw error
  }
}

function findInSlots(theme: StoreTheme, blockId: string): (FoundBlock & { slot: string }) | undefined {
  for (const [screen, page] of Object.entries(recordOrEmpty(theme?.screens))) {
    if (/checkout|payment/i.test(screen) || !isRecord(page)) continue
    for (const [slot, content] of Object.entries(recordOrEmpty(page.slots))) {
      const blocks = listOrEmpty(recordOrEmpty(content).blocks) as Block[]
      const index = blocks.findIndex((block) => isRecord(block) && block.id === blockId)
      const block = blocks[index]
      if (block) return { screen, slot, blocks, index, block }
    }
  }
  return undefined
}

/** Returns the locations of all block lists, even empty ones: first the pages, then the pages of single categories. */
export function everyPlace(theme: StoreTheme): BlockPlace[] {
  const screens = recordOrEmpty(theme?.screens)
  const categories = Object.keys(recordOrEmpty(recordOrEmpty(getOwn(screens, 'category')).byCategory))
  return [
    ...Object.keys(screens).map((screen) => ({ screen })),
    ...categories.map((categoryId) => ({ screen: 'category', categoryId })),
  ]
}

export function blocksAt(theme: StoreTheme, place: BlockPlace): Block[] {
  const page = recordOrEmpty(getOwn(recordOrEmpty(theme?.screens), place.screen))
  const parent =
    place.categoryId === undefined ? page : recordOrEmpty(getOwn(recordOrEmpty(page.byCategory), place.categoryId))
  return listOrEmpty(parent.blocks) as Block[]
}

export function homeBlocks(theme: StoreTheme): Block[] {
  return blocksAt(theme, { screen: 'home' })
}

/** Returns a copy of the theme in which `blocks` replace the blocks of a page or category. */
export function withBlocksAt(theme: StoreTheme, place: BlockPlace, blocks: Block[]): StoreTheme {
  const next = cloneJson(theme ?? {})
  const screens = recordOrEmpty(next.screens) as Record<string, JsonRecord>
  const page = recordOrEmpty(getOwn(screens, place.screen))
  next.screens = { ...screens, [place.screen]: withBlocks(page, place.categoryId, cloneJson(blocks)) }
  return next
}

function withBlocks(page: JsonRecord, categoryId: string | undefined, blocks: Block[]): JsonRecord {
  if (categoryId === undefined) return { ...page, blocks }
  const byCategory = recordOrEmpty(page.byCategory)
  return {
    ...page,
    byCategory: { ...byCategory, [categoryId]: { ...recordOrEmpty(getOwn(byCategory, categoryId)), blocks } },
  }
}

/** Converts a scope to the location of its blocks; undefined if it is empty. Throws for an unknown or locked page. */
export function checkScope({ page, categoryId }: BlockScope): BlockPlace | undefined {
  const hasCategory = categoryId !== undefined && categoryId !== null && categoryId !== ''
  const hasPage = page !== undefined && page !== null
  if (!hasPage && !hasCategory) return undefined
  assertEditablePage(page)
  if (hasPage && !BLOCK_PAGES.includes(page)) {
    throw new DesignError(`Unknown page "${page}". Pages with blocks: ${BLOCK_PAGES.join(', ')} (checkout is locked).`)
  }
  if (!hasCategory) return { screen: page as string }
  if (hasPage && page !== 'category') {
    throw new DesignError('categoryId is only for the category page: leave page out or set it to category.')
  }
  assertCategoryId(categoryId)
  return { screen: 'category', categoryId: String(categoryId) }
}

export function assertEditablePage(page: string | null | undefined): void {
  if (page && LOCKED_PAGES.includes(page)) throw new DesignError(CHECKOUT_LOCKED)
}

/** Throws for an invalid category id, since blocks saved with an invalid id could never be found again. */
export function assertCategoryId(categoryId: unknown): asserts categoryId is string | number {
  if (!catIdOk(categoryId)) throw new DesignError('categoryId must be a category id from get_catalog.')
}

/** Whether a value is a valid category id. Reserved names such as `__proto__` are invalid. */
export function catIdOk(value: unknown): value is string | number {
  if (typeof value === 'number') return Number.isFinite(value)
  return typeof value === 'string' && /^[\w-]{1,64}$/.test(value) && !isReservedName(value)
}

/** Formats a location for messages, such as "cart page" or "category 12 page". */
export function whereLabel(place: BlockPlace): string {
  return place.categoryId === undefined ? `${place.screen} page` : `category ${place.categoryId} page`
}

/** Formats a page as the end of a sentence, such as " on the cart page"; empty for the home page. */
export const formatPlaceSuffix = (place: BlockPlace) => (isHome(place) ? '' : ` on the ${whereLabel(place)}`)

const isHome = (place: BlockPlace) => place.screen === 'home' && place.categoryId === undefined
