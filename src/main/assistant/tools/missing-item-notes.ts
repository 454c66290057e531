import { isRecord, listOrEmpty, recordOrEmpty, toComparableText } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { catalogItems, findAvailableProductIds, MAX_LISTED_CATEGORIES } from '../../stores/shop-items'
import { getTapTarget } from './taps'

/** Timeout for a slow shop. The change is already saved, and its result must not be delayed for long. */
const SHOP_TIMEOUT_MS = 5_000

/**
 * Returns notes on categories and products that a change has added to the design, but that the shop doesn't have. Only
 * ids work: with a name or a deleted id, shoppers see nothing, and a tap leads nowhere.
 */
export async function getMissingCatalogItemNotes(
  storeId: string,
  before: StoreTheme,
  after: StoreTheme,
): Promise<string[]> {
  const findAddedIds = (findIdsIn: (theme: StoreTheme) => string[]) => {
    const existing = findIdsIn(before)
    return [...new Set(findIdsIn(after))].filter((id) => !existing.includes(id))
  }
  const notes = Promise.all([
    getCategoryNotes(storeId, findAddedIds(findCategoryIds)),
    getProductNotes(storeId, findAddedIds(findProductIds)),
  ])
  const timeout = new Promise<string[][]>((resolve) => {
    setTimeout(resolve, SHOP_TIMEOUT_MS, []).unref()
  })
  return (await Promise.race([notes, timeout])).flat()
}

async function getCategoryNotes(storeId: string, addedIds: string[]): Promise<string[]> {
  if (addedIds.length === 0) return []
  const categories = await catalogItems(storeId, 'categories')
  // Skip the check if the list was cut, or if it is empty because the shop isn't connected yet.
  if (!categories.ok || categories.value.length === 0 || categories.value.length >= MAX_LISTED_CATEGORIES) return []
  return addedIds
    .filter((id) => !categories.value.some((category) => category.id === id))
    .map((id) => {
      const match = categories.value.find(({ name }) => name.toLowerCase() === id.toLowerCase())
      const hint = match ? `${match.name} has the id ${match.id}` : 'get_catalog lists them'
      return `The shop has no category with the id "${id}" (${hint}), so it doesn't work for shoppers: correct or undo it.`
    })
}

async function getProductNotes(storeId: string, addedIds: string[]): Promise<string[]> {
  if (addedIds.length === 0) return []
  const available = await findAvailableProductIds(storeId, addedIds)
  const unavailable = available.ok ? addedIds.filter((id) => !available.value.includes(id)) : []
  if (unavailable.length === 0) return []
  const ids = unavailable.map((id) => `"${id}"`).join(', ')
  return [
    `The shop sells no product with the id ${ids} (get_catalog lists them), so it doesn't work for shoppers: correct or undo it.`,
  ]
}

/** Returns the ids of categories that have their own sections or appearance, appear in a section, or open on a tap. */
function findCategoryIds(theme: StoreTheme): string[] {
  const overrides = [theme.screens, recordOrEmpty(theme.design).screens].flatMap((pages) =>
    Object.keys(recordOrEmpty(recordOrEmpty(recordOrEmpty(pages).category).byCategory)),
  )
  return [...overrides, ...findIds(theme, 'category')]
}

const findProductIds = (theme: StoreTheme) => findIds(theme, 'product')

function findIds(value: unknown, kind: 'category' | 'product'): string[] {
  if (Array.isArray(value)) return value.flatMap((item) => findIds(item, kind))
  if (!isRecord(value)) return []
  const listedIds = listOrEmpty(value[`${kind}Ids`]).filter((id) => typeof id !== 'object')
  const ids = listedIds.map(toComparableText).filter(Boolean)
  const tap = getTapTarget(value)
  if (tap?.kind === kind) ids.push(tap.to)
  return [...ids, ...Object.values(value).flatMap((member) => findIds(member, kind))]
}
