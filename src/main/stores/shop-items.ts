import { isRecord, type JsonRecord } from '../../shared/records'
import type { Result } from '../../shared/result'
import type { CatalogEntry, CatalogItem } from '../../shared/theme'
import { myStores, resolveStore, storePath, toResult } from '../assistant/design/design-service'
import { CATALOG } from '../assistant/design/operations/block-types'
import { call } from '../service/client'

const PAGE_SIZES = { products: 24, categories: 50 }
const MAX_SEARCH = 80

/** The sections that the Designer panel offers. */
export function catalogEntries(): CatalogEntry[] {
  return Object.entries(CATALOG).map(([type, entry]) => ({ type, ...entry }))
}

/** The store's own products or categories, to pick from. */
export function catalogItems(
  storeId: string,
  kind: 'products' | 'categories',
  search = '',
): Promise<Result<CatalogItem[]>> {
  return toResult(async () => {
    const { platform } = await resolveStore(storeId, myStores)
    const shop = platform?.toUpperCase() === 'SHOPIFY' ? 'shopify' : 'wc'
    const size = PAGE_SIZES[kind]
    // The cut may go through the middle of an emoji, whose half no address can hold.
    const wanted = search
      .trim()
      .slice(0, MAX_SEARCH)
      .replace(/[\ud800-\udbff]$/, '')
    const filter = wanted && `&search=${encodeURIComponent(wanted)}`
    const answer: unknown = await call('GET', `${storePath(storeId)}/${shop}/${kind}?per_page=${size}${filter}`)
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

/** The shops' services wrap their lists in different ways. */
function listIn(answer: unknown, kind: string): JsonRecord[] {
  const list = isRecord(answer) ? [answer[kind], answer.data].find(Array.isArray) : answer
  return Array.isArray(list) ? list.filter(isRecord) : []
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
