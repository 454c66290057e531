import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import type { OrderRecord } from '../service/shops/orders'
import type { categoryRecord, offerRecords, ProductRecord } from '../service/shops/records'
import type { DesignSource } from './address'

export type Product = ProductRecord
export type Category = ReturnType<typeof categoryRecord>
export type Offer = ReturnType<typeof offerRecords>[number]
export type { OrderRecord } from '../service/shops/orders'

/** What a store sells, and the discounts that it gives by itself. */
export interface Goods {
  products: Product[]
  categories: Category[]
  offers: Offer[]
}

export interface StoreFacts {
  id: string
  storeName: string
  storeUrl: string
  currency: string
  logoUrl: string
  appVersion: string
  /** The merchant works on the shop: customers see this in its place. */
  maintenance: { message: string } | null
}

export interface Review {
  id: string
  author: string
  rating: number
  text: string
  date: string
}

export const hostOf = ({ storeUrl }: StoreFacts) => storeUrl.replace(/^https?:\/\//, '')

/** A design with the mark by which one save is told from the next. */
export interface SavedDesign {
  version: string | number
  theme: StoreTheme
}

/** The answer of the service was a refusal; `status` 0 stands for no answer at all. */
export class ServiceError extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message)
  }
}

const MOST_PRODUCTS = 100

/** What the app reads of one store. Everything here is open to everybody who knows the store's id. */
export function storeService(storeId: string) {
  const base = new URL('../api/preview/', document.baseURI)
  const read = <T>(path: string, body?: object) =>
    readJson<T>(new URL(`${encodeURIComponent(storeId)}${path}`, base), body)

  return {
    facts: async () => (await read<{ store: StoreFacts }>('')).store,

    async goods(): Promise<Goods> {
      const page = (number: number) =>
        read<{ products: Product[]; totalPages: number }>(`/products?per_page=${MOST_PRODUCTS}&page=${number}`)
      const [{ products, totalPages }, { categories }, { offers }] = await Promise.all([
        page(1),
        read<Pick<Goods, 'categories'>>('/categories'),
        read<Pick<Goods, 'offers'>>('/offers'),
      ])
      const others = Array.from({ length: totalPages - 1 }, (_, index) => page(index + 2))
      return {
        products: [products, ...(await Promise.all(others)).map((more) => more.products)].flat(),
        categories,
        offers,
      }
    },

    /** A few orders as a shopper of this store has them. */
    orders: async () => (await read<{ orders: OrderRecord[] }>('/orders')).orders,

    reviews: async (productId: string) =>
      (await read<{ reviews: Review[] }>(`/products/${encodeURIComponent(productId)}`)).reviews,

    /** Whether this is the store's test login, and its code. A service that does not answer knows of none. */
    testLogin: (email: string, code = '') =>
      read<{ isKnown: boolean; isRight: boolean }>('/test-login', { email, code }).catch(() => {
        return { isKnown: false, isRight: false }
      }),

    /** What the phone shows while the app starts. */
    launchScreen: () => read<JsonRecord>('/launch-screen'),

    /** The mark of the newest save, without the design itself; null where only the whole design tells. */
    async newestVersion(source: DesignSource): Promise<string | number | null> {
      return source.kind === 'draft' ? (await read<{ version: number }>('/version')).version : null
    },

    async design(source: DesignSource): Promise<SavedDesign> {
      if (source.kind === 'draft') return read<SavedDesign>('/theme')
      if (source.kind === 'snapshot') {
        const { theme } = await read<SavedDesign>(`/theme?snapshot=${encodeURIComponent(source.id)}`)
        return { theme, version: source.id }
      }
      const { theme, publishedAt } = await read<SavedDesign & { publishedAt: string }>('/theme?version=live')
      return { theme, version: publishedAt }
    },
  }
}

export type StoreService = ReturnType<typeof storeService>

async function readJson<T>(url: URL, body?: object): Promise<T> {
  const post = body && {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  }
  const answer = await fetch(url, { cache: 'no-store', ...post }).catch(() => null)
  if (!answer) throw new ServiceError(0, 'The store cannot be reached.')
  const value = await answer.json().catch(() => null)
  if (!answer.ok || value === null) throw new ServiceError(answer.status, value?.error ?? 'The store did not answer.')
  return value
}
