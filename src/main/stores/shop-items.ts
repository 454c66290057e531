import type { StoreSummary } from '#shared/account'
import { isHttpsUrl } from '#shared/designer/values'
import { filterRecords, isRecord, type JsonRecord, nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import type { Result } from '#shared/result'
import type { CatalogItem } from '#shared/theme'
import { truncateText } from '#shared/truncate-text'
import { decodeEntities } from '../files/markup'
import { call } from '../service/client'
import { toResult } from '../service/to-result'
import { getStoreApiPath, myStores, resolveStore } from './access'

type Kind = 'products' | 'categories'

const PAGE_SIZES = { products: 24, categories: 50 }
const SAMPLE_SIZES = { products: 12, categories: 20 }
const MAX_SEARCH_LENGTH = 80

/** Returns the shop's products or categories, optionally those that match `search`. */
export function catalogItems(storeId: string, kind: Kind, search = ''): Promise<Result<CatalogItem[]>> {
  return toResult(async () => {
    const size = PAGE_SIZES[kind]
    // Use `truncateText`, which never splits an emoji: half an emoji can't be encoded in a URL.
    const query = truncateText(search.trim(), MAX_SEARCH_LENGTH)
    const response = await requestShop(await resolveStore(storeId, myStores), kind, { size, search: query })
    return filterRecords(extractList(response, kind))
      .slice(0, size)
      .map((item) => ({
        id: String(item.id ?? ''),
        name: String(nameOf(item) ?? ''),
        image: imageOf(item),
        ...(kind === 'products' && { price: textOrNull(item.price) }),
      }))
  })
}

/** Returns the ids of products that customers can see, or all ids if the shop doesn't provide this information. */
export function findAvailableProductIds(storeId: string, ids: readonly string[]): Promise<Result<readonly string[]>> {
  return toResult(async () => {
    const include = ids.map(encodeURIComponent).join(',')
    const path = `/preview/${encodeURIComponent(storeId)}/products?include=${include}&per_page=${ids.length}`
    const list = extractList(await call('GET', path), 'products')
    const foundIds = filterRecords(list).map(({ id }) => String(id))
    const availableIds = ids.filter((id) => foundIds.includes(id))
    // A shop that returns only other products ignores `include`.
    const isIgnored = availableIds.length === 0 && foundIds.length > 0
    return !list || isIgnored ? ids : availableIds
  })
}

/**
 * Returns some products or categories for the assistant, with their original values. A response without a list is
 * returned unchanged.
 */
export async function fetchShopItems(store: StoreSummary, kind: Kind, search = ''): Promise<unknown> {
  const size = SAMPLE_SIZES[kind]
  const response = await requestShop(store, kind, { size, search })
  const list = extractList(response, kind)
  if (!list) return response
  return filterRecords(list)
    .slice(0, size)
    .map((item) => ({
      id: item.id,
      name: nameOf(item),
      ...(kind === 'products' && { price: item.price }),
      image: imageOf(item),
    }))
}

/** Returns the image URL of a category's first product; null if the store app can't show one. */
export async function productImage(storeId: string, categoryId: string): Promise<string | null> {
  const query = `category=${encodeURIComponent(categoryId)}&per_page=1`
  const path = getShopPath(await resolveStore(storeId, myStores))
  const response: unknown = await call('GET', `${path}/products?${query}`)
  const [product] = filterRecords(extractList(response, 'products'))
  const image = product ? imageOf(product) : null
  return isHttpsUrl(image) ? image : null
}

function getShopPath({ id, platform }: StoreSummary): string {
  return `${getStoreApiPath(id)}/${platform?.toUpperCase() === 'SHOPIFY' ? 'shopify' : 'wc'}`
}

function requestShop(
  store: StoreSummary,
  kind: Kind,
  { size, search }: { size: number; search: string },
): Promise<unknown> {
  const filter = search && `&search=${encodeURIComponent(search)}`
  return call('GET', `${getShopPath(store)}/${kind}?per_page=${size}${filter}`)
}

/** Returns the list in a shop's response; undefined if there is none. Shops wrap it in different ways. */
function extractList(response: unknown, kind: Kind): unknown[] | undefined {
  const lists = isRecord(response) ? [response[kind], response.data] : [response]
  return lists.find(Array.isArray)
}

/** Returns a product's or category's name. WordPress encodes "Bags & Shoes" as "Bags &amp; Shoes". */
function nameOf({ name, title }: JsonRecord): unknown {
  const encodedName = name ?? title
  return typeof encodedName === 'string' ? decodeEntities(encodedName) : encodedName
}

function imageOf({ image, images }: JsonRecord): string | null {
  const firstImage: unknown = Array.isArray(images) ? images[0] : undefined
  return (
    textOrNull(recordOrEmpty(firstImage).src) ?? textOrNull(recordOrEmpty(image).src) ?? nonEmptyStringOrNull(image)
  )
}

const textOrNull = (value: unknown) => (value === undefined || value === null || value === '' ? null : String(value))
