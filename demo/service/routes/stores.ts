import { Refusal } from '../refusal'
import type { Route } from '../router'
import type { Service } from '../service'
import { nameFrom, parseStoreUrl, platformOf, shownAddress, storeRecord } from '../stores'

export function storeRoutes({ origin, stores }: Service): Route[] {
  return [
    {
      method: 'GET',
      path: '/api/stores',
      run: ({ account }) => ({ stores: stores.of(account).map((store) => storeRecord(store, account)) }),
    },
    {
      method: 'POST',
      path: '/api/stores',
      run: ({ account, json }) => {
        if (typeof json.storeUrl !== 'string') throw new Refusal(400, 'Give the address of the store.', 'BAD_REQUEST')
        const name = typeof json.storeName === 'string' ? json.storeName.trim() : ''
        return { store: storeRecord(stores.add(account, json.storeUrl, name), account) }
      },
    },
    {
      method: 'POST',
      path: '/api/stores/check-platform',
      run: ({ json }) => {
        const url = parseStoreUrl(String(json.url))
        const storeInfo = { name: nameFrom(url) }
        return { data: { platform: platformOf(url), resolvedUrl: shownAddress(url), storeInfo } }
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/connect',
      run: ({ account, params }) => {
        const store = stores.change(account, params.storeId)
        if (store.platform !== 'SHOPIFY') {
          throw new Refusal(400, 'This store is not on Shopify.', 'WRONG_PLATFORM')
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
          throw new Refusal(400, 'This store is not on WordPress.', 'WRONG_PLATFORM')
        }
        return { authUrl: `${origin}/connect/${store.id}` }
      },
    },
  ]
}
