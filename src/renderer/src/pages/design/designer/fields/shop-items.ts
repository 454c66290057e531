import type { CatalogItem } from '#shared/theme'
import { createCachedQuery, unwrapResult } from '#window/data'

export type ShopItemKind = 'products' | 'categories'

/** Names of all items found so far, as saved designs contain only the ids of products and categories. */
const namesByKey = new Map<string, string>()

/** Search results for a store's products or categories, keyed by `getShopSearchKey`. */
export const catalogItemsQuery = createCachedQuery(async (search) => {
  const { storeId, kind, query } = JSON.parse(search) as ShopSearch
  const items: CatalogItem[] = unwrapResult(await window.tessly.design.catalogItems(storeId, kind, query))
  for (const { id, name } of items) namesByKey.set(getNameKey(storeId, kind, id), name)
  return items
})

interface ShopSearch {
  storeId: string
  kind: ShopItemKind
  query: string
}

export const getShopSearchKey = (search: ShopSearch): string => JSON.stringify(search)

export function getShopItemName({ storeId, kind }: Omit<ShopSearch, 'query'>, id: string): string {
  return namesByKey.get(getNameKey(storeId, kind, id)) || `#${id}`
}

const getNameKey = (...parts: [storeId: string, kind: ShopItemKind, id: string]): string => parts.join('|')
