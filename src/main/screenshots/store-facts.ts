import { type Result, success } from '#shared/result'
import type { CatalogItem, StoreTheme } from '#shared/theme'
import { loadTheme } from '../assistant/design/saved-theme'
import { catalogItems, categoryHasProducts, findAvailableProductIds } from '../stores/shop-items'
import { listStores } from '../stores/store-list'
import { DEFAULT_PRIMARY_COLOR } from './frame'
import { getScreensByRequiredContent, type PlanRow, type StoreFacts } from './spec'

/** Number of categories that are checked for products. If all of them are empty, the first one is shown. */
const MAX_CHECKED_CATEGORIES = 5

/** Loads the store's data for the screenshots. `screensWithoutData` lists screens whose data could not be loaded. */
export async function readStoreFacts(
  storeId: string,
): Promise<{ facts: StoreFacts; primaryColor: string; screensWithoutData: PlanRow[] }> {
  const stores = await listStores()
  if (!stores.ok) throw new Error(stores.error)
  const store = stores.value.find(({ id }) => id === storeId)
  if (!store) throw new Error('That store was not found. Pick one of your stores and try again.')
  const [categories, products, theme] = await Promise.all([
    loadCategories(storeId),
    loadVisibleProducts(storeId),
    loadTheme(storeId).catch((): StoreTheme => ({})),
  ])
  const facts = { name: store.name, categories: toItems(categories), products: toItems(products) }
  const screensWithoutData = [
    ...(categories.ok ? [] : getScreensByRequiredContent('category')),
    ...(products.ok ? [] : getScreensByRequiredContent('product')),
  ]
  return { facts, primaryColor: theme.theme?.colors?.primary || DEFAULT_PRIMARY_COLOR, screensWithoutData }
}

/**
 * Returns the store's categories, starting with the first that has products: shops keep empty categories, such as
 * "Uncategorized". Returns all categories if none with products is found.
 */
async function loadCategories(storeId: string): Promise<Result<CatalogItem[]>> {
  const result = await catalogItems(storeId, 'categories')
  if (!result.ok) return result
  for (const [index, { id }] of result.value.slice(0, MAX_CHECKED_CATEGORIES).entries()) {
    if (await categoryHasProducts(storeId, id)) return success(result.value.slice(index))
  }
  return result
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
