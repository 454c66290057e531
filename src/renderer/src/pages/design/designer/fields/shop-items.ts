import { createCachedQuery, unwrapResult } from '#window/data'

export type ShopItemKind = 'products' | 'categories'

/** Search results for a store's products or categories, keyed by `getShopSearchKey`. */
export const catalogItemsQuery = createCachedQuery(async (search) => {
  const { storeId, kind, query } = JSON.parse(search) as ShopSearch
  return unwrapResult(await window.tessly.design.catalogItems(storeId, kind, query))
})

interface ShopSearch {
  storeId: string
  kind: ShopItemKind
  query: string
}

export const getShopSearchKey = (search: ShopSearch): string => JSON.stringify(search)
