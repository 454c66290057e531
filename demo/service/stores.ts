import { randomUUID } from 'node:crypto'
import { domainToUnicode } from 'node:url'
import { parseUrl } from '#shared/parse-url'
import { type Account, DEMO_ACCOUNTS, MERCHANT } from './accounts'
import { HttpError } from './http-error'
import type { StateFolder } from './state-folder'

export type Role = 'OWNER' | 'EDITOR' | 'VIEWER'
/** The demo's product catalogues. `samples` is for stores that a merchant has added. */
export type CatalogName = 'home' | 'coffee' | 'kids' | 'samples'

export interface Store {
  id: string
  storeName: string
  storeUrl: string
  platform: 'SHOPIFY' | 'WOOCOMMERCE'
  status: 'CONNECTED' | 'PENDING'
  currency: string
  catalog: CatalogName
  /** Roles of the accounts that have access to the store, by account ID. */
  roles: Record<string, Role>
  createdAt: string
}

export const FERN_AND_LOOM = '3f8a1c64-5b2e-4d19-8c7f-a1e6d04b92c3'
export const HARBOUR_ROAST = '9d27e5b0-71c4-4f3a-b6d8-2c5f8e90a147'
export const OTTERLING = 'b50c93fe-28ad-4e61-9f12-7d3ac6e8415b'

export const STARTER_STORES: Store[] = [
  {
    id: FERN_AND_LOOM,
    storeName: 'Fern & Loom',
    storeUrl: 'https://fernandloom.example',
    platform: 'SHOPIFY',
    status: 'CONNECTED',
    currency: 'EUR',
    catalog: 'home',
    roles: { [MERCHANT.id]: 'OWNER' },
    createdAt: '2025-02-11T09:24:00.000Z',
  },
  {
    id: HARBOUR_ROAST,
    storeName: 'Harbour Roast',
    storeUrl: 'https://harbourroast.example',
    platform: 'WOOCOMMERCE',
    status: 'CONNECTED',
    currency: 'USD',
    catalog: 'coffee',
    roles: { [MERCHANT.id]: 'OWNER' },
    createdAt: '2025-06-03T13:02:00.000Z',
  },
  {
    id: OTTERLING,
    storeName: 'Otterling',
    storeUrl: 'https://otterling.example',
    platform: 'SHOPIFY',
    status: 'CONNECTED',
    currency: 'GBP',
    catalog: 'kids',
    roles: { [MERCHANT.id]: 'VIEWER' },
    createdAt: '2025-08-19T07:45:00.000Z',
  },
]

export type Stores = ReturnType<typeof openStores>

export function openStores(folder: StateFolder, now: () => number) {
  const stores = folder.saved<Store[]>('stores', () => structuredClone(STARTER_STORES))

  const find = (id: string | undefined) => stores.value.find((store) => store.id === id)

  return {
    find,

    /** Finds a store by the host name of its website. */
    at: (host: string) => stores.value.find((store) => hostOf(store.storeUrl) === host.replace(/^www\./, '')),

    /** Returns the store's owner; undefined if the owner has no account in the demo. */
    ownerOf: (id: string) => DEMO_ACCOUNTS.find((account) => find(id)?.roles[account.id] === 'OWNER'),

    of(account: Account): Store[] {
      return stores.value.filter((store) => store.roles[account.id])
    },

    /** Returns the store. Throws if this account has no access to it. */
    open(account: Account, id: string | undefined): Store {
      const store = find(id)
      if (!store) throw new HttpError(404, 'This store does not exist.', 'STORE_NOT_FOUND')
      if (!store.roles[account.id]) throw new HttpError(403, 'You do not have access to this store.', 'NO_ACCESS')
      return store
    },

    /** Returns the store. Throws if this account may not change it. */
    change(account: Account, id: string | undefined): Store {
      const store = this.open(account, id)
      if (store.roles[account.id] === 'VIEWER') {
        throw new HttpError(403, 'You can view this store but not change it.', 'VIEW_ONLY')
      }
      return store
    },

    add(account: Account, storeUrl: string, storeName?: string): Store {
      const url = parseStoreUrl(storeUrl)
      const existing = stores.value.find((store) => hostOf(store.storeUrl) === hostOf(url))
      if (existing?.roles[account.id] === 'OWNER') {
        throw new HttpError(409, 'You have added this store already.', 'STORE_ALREADY_REGISTERED')
      }
      if (existing?.roles[account.id]) {
        throw new HttpError(409, 'This store is shared with you already.', 'STORE_SHARED_WITH_YOU')
      }
      if (existing) {
        throw new HttpError(409, 'This store belongs to another Tessaly account.', 'STORE_ALREADY_REGISTERED')
      }
      const store: Store = {
        id: randomUUID(),
        storeName: storeName || guessStoreName(url),
        storeUrl: formatStoreUrl(url),
        platform: guessPlatform(url),
        status: 'PENDING',
        currency: 'USD',
        catalog: 'samples',
        roles: { [account.id]: 'OWNER' },
        createdAt: new Date(now()).toISOString(),
      }
      stores.value = [...stores.value, store]
      stores.save()
      return store
    },

    update(store: Store, patch: Partial<Store>): Store {
      Object.assign(store, patch)
      stores.save()
      return store
    },
  }
}

/** Formats a store for API responses, with the role of this account. */
export const formatStore = (store: Store, account: Account) => ({
  id: store.id,
  storeName: store.storeName,
  storeUrl: store.storeUrl,
  platform: store.platform,
  status: store.status,
  currency: store.currency,
  role: store.roles[account.id],
  createdAt: store.createdAt,
})

/** Guesses the name of a store from its URL: "Reed and Clay" for "reed-and-clay.example". */
export function guessStoreName(url: URL): string {
  const hostname = domainToUnicode(url.hostname)
  const [label = hostname] = hostname.replace(/^(www|shop|store)\./, '').split('.')
  return label
    .split('-')
    .filter(Boolean)
    .map((word, at) => (at > 0 && /^(and|of|the)$/.test(word) ? word : word.charAt(0).toUpperCase() + word.slice(1)))
    .join(' ')
}

/** Guesses the platform from the host name of the store's URL. */
export const guessPlatform = (url: URL) => (/shop/i.test(url.hostname) ? 'SHOPIFY' : 'WOOCOMMERCE')

export function parseStoreUrl(text: string): URL {
  const url = parseUrl(text)
  // IP addresses are rejected, because they may belong to a device in the merchant's home.
  if (!url || !/^https?:$/.test(url.protocol) || !/\.[a-z][a-z\d-]+$/.test(url.hostname)) {
    throw new HttpError(400, 'That does not look like the address of a store.', 'INVALID_URL')
  }
  return url
}

/** Formats a URL as people write it, with umlauts instead of Punycode. */
export const formatStoreUrl = ({ protocol, hostname, port }: URL) =>
  `${protocol}//${domainToUnicode(hostname)}${port && `:${port}`}`

export const getStoreHost = ({ storeUrl }: Store) => storeUrl.replace(/^https?:\/\//, '')

const hostOf = (url: string | URL) => new URL(url).host.replace(/^www\./, '')
