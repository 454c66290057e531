import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import type { OrderRecord } from '../service/shops/orders'
import type { formatCategory, formatOffers, ProductRecord } from '../service/shops/records'
import type { DesignSource } from './preview-options'

export type Product = ProductRecord
export type Category = ReturnType<typeof formatCategory>
export type Offer = ReturnType<typeof formatOffers>[number]
export type { OrderRecord } from '../service/shops/orders'

/** A store's products, categories and automatic discounts. */
export interface CatalogueData {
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
  /** The message that customers see while the shop is closed for maintenance; null while it is open. */
  maintenance: { message: string } | null
}

export interface Review {
  id: string
  author: string
  rating: number
  text: string
  date: string
}

export const getWebsiteHost = ({ storeUrl }: StoreFacts) => storeUrl.replace(/^https?:\/\//, '')

/** A saved design. Each save has a different version. */
export interface SavedDesign {
  version: string | number
  theme: StoreTheme
}

/** An error response from the service. `status` is 0 if there was no response. */
export class ServiceError extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message)
  }
}

const PRODUCTS_PER_PAGE = 100

/** Creates a client for the store's public API, which needs no sign-in. */
export function createStoreService(storeId: string) {
  const baseUrl = new URL('../api/preview/', document.baseURI)
  const request = <T>(path: string, body?: object) =>
    requestJson<T>(new URL(`${encodeURIComponent(storeId)}${path}`, baseUrl), body)

  return {
    facts: async () => (await request<{ store: StoreFacts }>('')).store,

    async goods(): Promise<CatalogueData> {
      const loadProductPage = (number: number) =>
        request<{ products: Product[]; totalPages: number }>(`/products?per_page=${PRODUCTS_PER_PAGE}&page=${number}`)
      const [{ products, totalPages }, { categories }, { offers }] = await Promise.all([
        loadProductPage(1),
        request<Pick<CatalogueData, 'categories'>>('/categories'),
        request<Pick<CatalogueData, 'offers'>>('/offers'),
      ])
      const otherPages = Array.from({ length: totalPages - 1 }, (_, index) => loadProductPage(index + 2))
      return {
        products: [products, ...(await Promise.all(otherPages)).map((page) => page.products)].flat(),
        categories,
        offers,
      }
    },

    /** Loads example orders with products of this store. */
    orders: async () => (await request<{ orders: OrderRecord[] }>('/orders')).orders,

    reviews: async (productId: string) =>
      (await request<{ reviews: Review[] }>(`/products/${encodeURIComponent(productId)}`)).reviews,

    /**
     * Checks an email address, and optionally a code, against the store's test login. Both results are false when the
     * service can't be reached.
     */
    testLogin: (email: string, code = '') =>
      request<{ isKnown: boolean; isRight: boolean }>('/test-login', { email, code }).catch(() => {
        return { isKnown: false, isRight: false }
      }),

    /** Loads the settings of the splash screen. */
    launchScreen: () => request<JsonRecord>('/launch-screen'),

    /** Returns the version of the latest save; null if it can only be loaded with the whole design. */
    async newestVersion(source: DesignSource): Promise<string | number | null> {
      return source.kind === 'draft' ? (await request<{ version: number }>('/version')).version : null
    },

    async design(source: DesignSource): Promise<SavedDesign> {
      if (source.kind === 'draft') return request<SavedDesign>('/theme')
      if (source.kind === 'snapshot') {
        const { theme } = await request<SavedDesign>(`/theme?snapshot=${encodeURIComponent(source.id)}`)
        return { theme, version: source.id }
      }
      const { theme, publishedAt } = await request<SavedDesign & { publishedAt: string }>('/theme?version=live')
      return { theme, version: publishedAt }
    },
  }
}

export type StoreService = ReturnType<typeof createStoreService>

async function requestJson<T>(url: URL, body?: object): Promise<T> {
  const postOptions = body && {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  }
  const response = await fetch(url, { cache: 'no-store', ...postOptions }).catch(() => null)
  if (!response) throw new ServiceError(0, 'The store cannot be reached.')
  const value = await response.json().catch(() => null)
  if (!response.ok || value === null)
    throw new ServiceError(response.status, value?.error ?? 'The store did not answer.')
  return value
}
