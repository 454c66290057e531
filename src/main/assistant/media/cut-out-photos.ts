import { getResponseRecords, type JsonRecord, listOrEmpty, recordOrEmpty, toComparableText } from '#shared/records'
import { call } from '../../service/client'

interface CutoutRequest {
  categoryIds?: readonly (string | number)[]
  productIds?: readonly (string | number)[]
  /** The number of products to include, starting with the largest discount. */
  topSale?: number
}

/** A product photo whose background is to be removed, and the category or product that will show the result. */
interface CutoutPhoto {
  kind: 'category' | 'product'
  id: string
  photo: string
}

const MAX_SALE_PRODUCTS = 20

/** Returns the photos for the requested categories, products and sale items from the store's catalogue. */
export async function findPhotosToCutOut(
  storeId: string,
  { categoryIds = [], productIds = [], topSale = 0 }: CutoutRequest,
): Promise<CutoutPhoto[]> {
  const photos: CutoutPhoto[] = []
  for (const id of categoryIds.map(String)) {
    const products = await queryProducts(storeId, `category=${encodeURIComponent(id)}&per_page=4`)
    const photo = products.map(getPhotoUrl).find(Boolean)
    if (photo) photos.push({ kind: 'category', id, photo })
  }
  const selected: JsonRecord[] = []
  if (productIds.length > 0) {
    const ids = productIds.map((id) => encodeURIComponent(id)).join(',')
    selected.push(...(await queryProducts(storeId, `include=${ids}&per_page=${productIds.length}`)))
  }
  if (topSale > 0) {
    const onSale = await queryProducts(storeId, `on_sale=true&per_page=${MAX_SALE_PRODUCTS}`)
    selected.push(...getMostDiscounted(onSale, topSale))
  }
  const photoById = new Map(selected.map((product) => [toComparableText(product.id), getPhotoUrl(product)]))
  for (const [id, photo] of photoById) if (photo) photos.push({ kind: 'product', id, photo })
  return photos
}

async function queryProducts(storeId: string, query: string): Promise<JsonRecord[]> {
  const response: unknown = await call('GET', `/preview/${encodeURIComponent(storeId)}/products?${query}`)
  return getResponseRecords(response, 'products')
}

const getPhotoUrl = ({ images }: JsonRecord): string => toComparableText(recordOrEmpty(listOrEmpty(images)[0]).src)

/** Returns the products with the largest discounts, as a percentage of the regular price. */
function getMostDiscounted(products: readonly JsonRecord[], count: number): JsonRecord[] {
  return products
    .filter((product) => getPhotoUrl(product) && discountShare(product) > 0)
    .sort((a, b) => discountShare(b) - discountShare(a))
    .slice(0, count)
}

function discountShare({ regular_price, sale_price, price }: JsonRecord): number {
  const regular = Number.parseFloat(toComparableText(regular_price))
  const current = Number.parseFloat(toComparableText(sale_price) || toComparableText(price))
  return regular > 0 && current > 0 && current < regular ? (regular - current) / regular : 0
}
