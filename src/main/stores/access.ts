import type { StoreSummary } from '#shared/account'
import { DesignError } from '#shared/design-error'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { loadStoredSession, type StoredSession } from '../service/stored-session'
import { listStores } from './store-list'

/** A function that lists the merchant's stores. The list may be cached unless `fresh` is set. */
export type StoreListLoader = (options?: { fresh?: boolean }) => StoreSummary[] | Promise<StoreSummary[]>

const STORES_CACHE_MS = 30_000

/** Returns the signed-in merchant's stores, which are cached for 30 seconds. */
export const myStores = createCachedStoreListLoader(STORES_CACHE_MS)

/** Creates a function that lists the merchant's stores, and caches the list for the given time. */
export function createCachedStoreListLoader(
  cacheMs: number,
): (options?: { fresh?: boolean }) => Promise<StoreSummary[]> {
  let cached: { at: number; session: StoredSession | null; list: Promise<StoreSummary[]> } | undefined
  return async ({ fresh = false } = {}) => {
    const session = await loadStoredSession()
    // Don't return a list that was cached for another merchant.
    if (!fresh && cached?.session === session && performance.now() - cached.at < cacheMs) return cached.list
    const previous = cached
    // Cache the promise instead of the list, because a new page looks up its store in several places at once.
    const latest = { at: performance.now(), session, list: readStores() }
    cached = latest
    latest.list.catch(() => {
      // Return to the previous list, which may still be fresh.
      if (cached === latest) cached = previous
      // If a later request fails too, it returns to this entry, so mark the entry as expired.
      latest.at = Number.NEGATIVE_INFINITY
    })
    return latest.list
  }
}

async function readStores(): Promise<StoreSummary[]> {
  const stores = await listStores()
  if (!stores.ok) throw new Error(stores.error)
  return stores.value
}

const STORE_NOT_OWNED_ERROR = "That store is not one of this merchant's stores."

/** Returns one of the merchant's own stores. Throws for any other id. */
export async function resolveStore(storeId: string, stores: StoreListLoader): Promise<StoreSummary> {
  if (!storeId) throw new DesignError('No store is open. Ask the merchant to pick or add a store first.')
  const hasId = ({ id }: StoreSummary) => id === storeId
  // Reload the list if the store isn't in it, because the store may just have been added.
  const store = (await stores()).find(hasId) ?? (await stores({ fresh: true })).find(hasId)
  if (!store) throw new DesignError(STORE_NOT_OWNED_ERROR)
  return store
}

/** Like `resolveStore`, but also throws if the merchant may only view the store. */
export async function resolveEditableStore(storeId: string, stores: StoreListLoader): Promise<StoreSummary> {
  const store = await resolveStore(storeId, stores)
  if (store.role === 'VIEWER') throw new DesignError(ERROR_MESSAGES.viewOnly)
  return store
}

/** Returns the start of a store's API paths, such as `/stores/7`. Encodes the id, so that it can't change the path. */
export function getStoreApiPath(storeId: string): string {
  if (/^\.{0,2}$/.test(storeId)) throw new DesignError(STORE_NOT_OWNED_ERROR)
  return `/stores/${encodeURIComponent(storeId)}`
}
