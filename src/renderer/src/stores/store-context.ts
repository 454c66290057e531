import { useCallback, useEffect, useRef, useState } from 'react'
import type { StoreSummary } from '../../../shared/account'
import { readStored, writeStored } from '../storage'
import { onWindowEvent, sendWindowEvent } from '../window-events'

const STORE_KEY = 'tsl_ai_store'
const RELOAD_LIMIT_MS = 15_000

/** Makes a store current on every page at once. */
export function setCurrentStore(id: string): void {
  writeStored(STORE_KEY, id)
  sendWindowEvent('tsl-store-change', id)
}

export function useCurrentStoreId(): [id: string | null, set: (id: string) => void] {
  const [id, setId] = useState(() => readStored(STORE_KEY))
  useEffect(() => {
    // A switch between the first drawing and this moment would go unheard.
    setId(readStored(STORE_KEY))
    return onWindowEvent('tsl-store-change', setId)
  }, [])
  return [id, setCurrentStore]
}

/** Asks every mounted page for a fresh list; settled by the first answer, or after 15 seconds. */
export function reloadStores(): Promise<void> {
  return new Promise((resolve) => {
    const finish = () => {
      stopListening()
      clearTimeout(timer)
      resolve()
    }
    const stopListening = onWindowEvent('tsl-stores-reloaded', finish)
    const timer = setTimeout(finish, RELOAD_LIMIT_MS)
    sendWindowEvent('tsl-stores-reload')
  })
}

export interface Stores {
  /** Null until the first answer. */
  stores: StoreSummary[] | null
  error: string | null
  /** Null while the current store is not in the list. */
  storeId: string | null
  store: StoreSummary | null
  choose: (id: string) => void
  /** Fetches the list again for this page only. */
  reload: () => void
}

interface StoreList {
  stores: StoreSummary[]
  error: string | null
  /** The store that was current when the list was asked for. */
  askedFor: string | null
}

/** The merchant's stores and the current one. Each page asks for its own copy; events keep the copies in step. */
export function useStores(): Stores {
  const [currentId, choose] = useCurrentStoreId()
  const [list, setList] = useState<StoreList | null>(null)
  const mounted = useRef(false)

  const reload = useCallback(async () => {
    const askedFor = readStored(STORE_KEY)
    const answer = await window.tessly.stores.list()
    if (!mounted.current) return
    setList(answer.ok ? { stores: answer.value, error: null, askedFor } : { stores: [], error: answer.error, askedFor })
    sendWindowEvent('tsl-stores-reloaded')
  }, [])

  useEffect(() => {
    mounted.current = true
    void reload()
    const stopListening = onWindowEvent('tsl-stores-reload', () => void reload())
    return () => {
      mounted.current = false
      stopListening()
    }
  }, [reload])

  const store = list?.stores.find(({ id }) => id === currentId) ?? null

  useEffect(() => {
    if (!list || store || list.error !== null) return
    // A store added a moment ago is missing from an older list: only a list asked for since then can say that it is gone.
    if (list.askedFor !== currentId) void reload()
    else if (list.stores[0]) choose(list.stores[0].id)
  }, [list, store, currentId, choose, reload])

  return { stores: list?.stores ?? null, error: list?.error ?? null, storeId: store?.id ?? null, store, choose, reload }
}
