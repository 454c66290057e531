import { isHttpsAddress } from '../../shared/designer/values'
import { isRecord, type JsonRecord, recordsIn } from '../../shared/records'
import type { Result } from '../../shared/result'
import type { CatalogItem } from '../../shared/theme'
import { call } from '../service/client'
import { toResult } from '../service/to-result'
import { myStores, resolveStore, storePath } from './access'

const PAGE_SIZES = { products: 24, categories: 50 }
const MAX_SEARCH = 80

/** The store's own products or categories, to pick from. */
export function catalogItems(
  storeId: string,
  kind: 'products' | 'categories',
  search = '',
): Promise<Result<CatalogItem[]>> {
  return toResult(async () => {
    const size = PAGE_SIZES[kind]
    // The cut may go through the middle of an emoji, whose half no address can hold.
    const wanted = search
      .trim()
      .slice(0, MAX_SEARCH)
      .replace(/[\ud800-\udbff]$/, '')
    const filter = wanted && `&search=${encodeURIComponent(wanted)}`
    const answer: unknown = await call('GET', `${await shopPath(storeId)}/${kind}?per_page=${size}${filter}`)
    return listIn(answer, kind)
      .slice(0, size)
      .map((item) => ({
        id: String(item.id ?? ''),
        name: String(item.name ?? item.title ?? ''),
        image: imageOf(item),
        ...(kind === 'products' && { price: filled(item.price) }),
      }))
  })
}

/** The picture of a category's first product; null when it has none that an app can show. */
export async function productImage(storeId: string, categoryId: string): Promise<string | null> {
  const query = `category=${encodeURIComponent(categoryId)}&per_page=1`
  const [product] = listIn(await call('GET', `${await shopPath(storeId)}/products?${query}`), 'products')
  const image = product ? imageOf(product) : null
  return isHttpsAddress(image) ? image : null
}

async function shopPath(storeId: string): Promise<string> {
  const { platform } = await resolveStore(storeId, myStores)
  return `${storePath(storeId)}/${platform?.toUpperCase() === 'SHOPIFY' ? 'shopify' : 'wc'}`
}

/** The shops' services wrap their lists in different ways. */
function listIn(answer: unknown, kind: string): JsonRecord[] {
  return recordsIn(isRecord(answer) ? [answer[kind], answer.data].find(Array.isArray) : answer)
}

function imageOf({ image, images }: JsonRecord): string | null {
  const first: unknown = Array.isArray(images) ? images[0] : undefined
  return (
    (isRecord(first) ? filled(first.src) : null) ??
    (isRecord(image) ? filled(image.src) : null) ??
    (typeof image === 'string' ? filled(image) : null)
  )
}

const filled = (value: unknown) => (value === undefined || value === null || value === '' ? null : String(value))
