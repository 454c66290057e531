import { useEffect, useSyncExternalStore } from 'react'

export interface StatusCacheOptions {
  ttlMs: number
  /**
   * `forget`: a failed load counts as an answer, so nobody asks again within the time to live.
   * `keep`: the last good value stays, and the next read of any kind loads again.
   */
  onFailure: 'forget' | 'keep'
}

export interface StatusCache<Status> {
  /** Asks the service unless a young enough value is there. Every reader joins the load in flight, a fresh one too. */
  read(storeId: string, fresh?: boolean): Promise<Status | null>
  /** The value at hand, whatever its age. */
  cached(storeId: string | null): Status | null
  hasEntry(storeId: string | null): boolean
  /** Calls the listener whenever a load has ended. */
  subscribe(listener: () => void): () => void
}

/** Holds one status for each store, shared by every reader in the window. `load` answers null when it failed. */
export function createStatusCache<Status>(
  load: (storeId: string) => Promise<Status | null>,
  { ttlMs, onFailure }: StatusCacheOptions,
): StatusCache<Status> {
  const entries = new Map<string, { at: number; value: Status | null }>()
  const loading = new Map<string, Promise<Status | null>>()
  const listeners = new Set<() => void>()

  async function loadEntry(storeId: string) {
    const value = await load(storeId).catch(() => null)
    const kept = entries.get(storeId)?.value ?? null
    const entry = value === null && onFailure === 'keep' ? { at: 0, value: kept } : { at: Date.now(), value }
    entries.set(storeId, entry)
    loading.delete(storeId)
    for (const listener of [...listeners]) listener()
    return entry.value
  }

  return {
    async read(storeId, fresh = false) {
      const entry = entries.get(storeId)
      if (!fresh && entry && Date.now() - entry.at < ttlMs) return entry.value
      const inFlight = loading.get(storeId) ?? loadEntry(storeId)
      loading.set(storeId, inFlight)
      return inFlight
    },
    cached: (storeId) => (storeId === null ? null : (entries.get(storeId)?.value ?? null)),
    hasEntry: (storeId) => storeId !== null && entries.has(storeId),
    subscribe(listener) {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
  }
}

/**
 * The store's cached status, drawn again after each load. It is read on a store switch, when `nonce` changes, and every
 * `everyMs` when that is given.
 */
export function useStatus<Status>(
  cache: StatusCache<Status>,
  storeId: string | null,
  { nonce, everyMs }: { nonce: number; everyMs?: number },
): Status | null {
  useEffect(() => {
    if (!storeId) return
    void cache.read(storeId, nonce > 0)
    if (everyMs === undefined) return
    const timer = setInterval(() => void cache.read(storeId, true), everyMs)
    return () => clearInterval(timer)
  }, [cache, storeId, nonce, everyMs])
  return useSyncExternalStore(cache.subscribe, () => cache.cached(storeId))
}
