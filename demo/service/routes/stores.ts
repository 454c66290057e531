import { HttpError } from '../http-error'
import type { Route } from '../router'
import type { Service } from '../service'
import { formatStore, formatStoreUrl, guessPlatform, guessStoreName, parseStoreUrl } from '../stores'

export function storeRoutes({ origin, stores }: Service): Route[] {
  return [
    {
      method: 'GET',
      path: '/api/stores',
      run: ({ account }) => ({ stores: stores.of(account).map((store) => formatStore(store, account)) }),
    },
    {
      method: 'POST',
      path: '/api/stores',
      run: ({ account, json }) => {
        if (typeof json.storeUrl !== 'string') throw new HttpError(400, 'Give the address of the store.', 'BAD_REQUEST')
        const name = typeof json.storeName === 'string' ? json.storeName.trim() : ''
        return { store: formatStore(stores.add(account, json.storeUrl, name), account) }
      },
    },
    {
      method: 'POST',
      path: '/api/stores/check-platform',
      run: ({ json }) => {
        const url = parseStoreUrl(String(json.url))
        const storeInfo = { name: guessStoreName(url) }
        return { data: { platform: guessPlatform(url), resolvedUrl: formatStoreUrl(url), storeInfo } }
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/connect',
      run: ({ account, params }) => {
        const store = stores.change(account, params.storeId)
        if (store.platform !== 'SHOPIFY') {
          throw new HttpError(400, 'This store is not on Shopify.', 'WRONG_PLATFORM')
        }
        return { authUrl: `${origin}/connect/${store.id}` }
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/plugin-install-url',
      run: ({ account, params }) => {
        const store = stores.change(account, params.storeId)
        if (store.platform !== 'WOOCOMMERCE') {
          throw new HttpError(400, 'This store is not on WordPress.', 'WRONG_PLATFORM')
        }
        return { authUrl: `${origin}/connect/${store.id}` }
      },
    },
  ]
}
