import { HttpError } from '../http-error'
import { getShopPicture } from '../pictures/render'
import { type Route, type RouteRequest, RouteResponse } from '../router'
import type { Service } from '../service'
import { getShop } from '../shops/catalogue'
import { findProducts, formatCategory } from '../shops/records'
import type { Store } from '../stores'

interface CacheSettings {
  ttlSeconds: number
  catalogVersion: number
}

const MAX_TTL_SECONDS = 2_592_000
const PLATFORMS = { shopify: 'SHOPIFY', wc: 'WOOCOMMERCE' } as const

/** API routes for the stores' products and categories, their images, and how long the app caches them. */
export function catalogueRoutes({ folder, now, origin, stores }: Service): Route[] {
  const cacheOf = (store: Store) =>
    folder.saved<CacheSettings>(`stores/${store.id}/cache`, () => ({ ttlSeconds: 86_400, catalogVersion: 1 }))
  const settingsOf = (store: Store) => ({ ...cacheOf(store).value, maxSeconds: MAX_TTL_SECONDS })

  /** Returns the store of a request. Throws if the path is for another platform, or if the store isn't connected. */
  const getStoreOn = (platform: keyof typeof PLATFORMS, { account, params }: RouteRequest) => {
    const store = stores.open(account, params.storeId)
    if (store.platform !== PLATFORMS[platform]) {
      throw new HttpError(404, 'This store is on another platform.', 'WRONG_PLATFORM')
    }
    if (store.status !== 'CONNECTED')
      throw new HttpError(409, 'This store is not connected yet.', 'STORE_NOT_CONNECTED')
    return store
  }

  return [
    ...(['shopify', 'wc'] as const).flatMap((platform): Route[] => [
      {
        method: 'GET',
        path: `/api/stores/:storeId/${platform}/products`,
        run: (call) => findProducts(getStoreOn(platform, call), call.query, { origin, now: now() }),
      },
      {
        method: 'GET',
        path: `/api/stores/:storeId/${platform}/categories`,
        run: (call) => {
          const store = getStoreOn(platform, call)
          const limit = Number(call.query.get('per_page')) || 50
          const search = (call.query.get('search') ?? '').toLowerCase()
          const categories = getShop(store).categories.filter(({ name }) => name.toLowerCase().includes(search))
          return { categories: categories.slice(0, limit).map((category) => formatCategory(category, store, origin)) }
        },
      },
    ]),
    {
      method: 'GET',
      path: '/api/stores/:storeId/cache',
      run: ({ account, params }) => settingsOf(stores.open(account, params.storeId)),
    },
    {
      method: 'PUT',
      path: '/api/stores/:storeId/cache',
      run: ({ account, params, json }) => {
        const store = stores.change(account, params.storeId)
        const seconds = json.ttlSeconds === 'max' ? MAX_TTL_SECONDS : Number(json.ttlSeconds)
        if (!Number.isInteger(seconds) || seconds < 60 || seconds > MAX_TTL_SECONDS) {
          throw new HttpError(400, 'Products can be kept for one minute to 30 days.', 'INVALID_TTL')
        }
        const cache = cacheOf(store)
        cache.value.ttlSeconds = seconds
        cache.save()
        return settingsOf(store)
      },
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/cache/clear',
      run: ({ account, params }) => {
        const cache = cacheOf(stores.change(account, params.storeId))
        cache.value.catalogVersion += 1
        cache.save()
        return { catalogVersion: cache.value.catalogVersion }
      },
    },
    {
      method: 'GET',
      path: '/pictures/:catalog/:kind/:file',
      run: async ({ params: { catalog = '', kind = '', file = '' } }) => {
        const picture = await getShopPicture(catalog, kind, file)
        if (!picture) throw new HttpError(404, 'There is no such picture.', 'PICTURE_NOT_FOUND')
        return new RouteResponse(picture, {
          type: file.endsWith('.png') ? 'image/png' : 'image/jpeg',
          headers: { 'Cache-Control': 'public, max-age=3600', 'Access-Control-Allow-Origin': '*' },
        })
      },
    },
  ]
}
