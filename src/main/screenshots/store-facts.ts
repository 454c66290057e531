import { type Result, success } from '#shared/result'
import type { CatalogItem, StoreTheme } from '#shared/theme'
import { loadTheme } from '../assistant/design/saved-theme'
import { catalogItems, findAvailableProductIds } from '../stores/shop-items'
import { listStores } from '../stores/store-list'
import { DEFAULT_PRIMARY_COLOR } from './frame'
import type { StoreFacts } from './spec'

/** Loads the store's data for the screenshots. Categories or products that can't be loaded count as missing. */
export async function factsOf(storeId: string): Promise<{ facts: StoreFacts; primary: string }> {
  const stores = await listStores()
  const store = stores.ok && stores.value.find(({ id }) => id === storeId)
  if (!store) throw new Error('That store was not found. Pick one of your stores and try again.')
  const [categories, products, theme] = await Promise.all([
    catalogItems(storeId, 'categories'),
    loadVisibleProducts(storeId),
    loadTheme(storeId).catch((): StoreTheme => ({})),
  ])
  return {
    facts: { name: store.name, categories: toItems(categories), products: toItems(products) },
    primary: theme.theme?.colors?.primary || DEFAULT_PRIMARY_COLOR,
  }
}

/**
 * Returns the products that customers can see, since the shop's list also contains drafts. Returns the whole list if
 * the check fails.
 */
async function loadVisibleProducts(storeId: string): Promise<Result<CatalogItem[]>> {
  const result = await catalogItems(storeId, 'products')
  if (!result.ok || result.value.length === 0) return result
  const ids = result.value.map(({ id }) => id)
  const available = await findAvailableProductIds(storeId, ids)
  return available.ok ? success(result.value.filter(({ id }) => available.value.includes(id))) : result
}

const toItems = (items: Result<CatalogItem[]>) => (items.ok ? items.value.map(({ id, name }) => ({ id, name })) : [])
