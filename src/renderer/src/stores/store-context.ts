import { useCallback, useEffect, useRef, useState } from 'react'
import type { StoreSummary } from '../../../shared/account'
import { readStored, writeStored } from '../storage'
import { onWindowEvent, sendWindowEvent } from '../window-events'

const STORE_KEY = 'tsl_ai_store'
const RELOAD_LIMIT_MS = 15_000

/** How often the current store was set: tells a list whether it was asked for before the latest time. */
let switches = 0

/** Makes a store current on every page at once. */
export function setCurrentStore(id: string): void {
  switches += 1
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
  /** The count of switches when the list was asked for. */
  askedAfter: number
}

/** The merchant's stores and the current one. Each page asks for its own copy; events keep the copies in step. */
export function useStores(): Stores {
  const [currentId, choose] = useCurrentStoreId()
  const [list, setList] = useState<StoreList | null>(null)
  const mounted = useRef(false)

  const reload = useCallback(async () => {
    const askedAfter = switches
    const answer = await window.tessly.stores.list()
    if (!mounted.current) return
    const [stores, error] = answer.ok ? [answer.value, null] : [[], answer.error]
    setList({ stores, error, askedAfter })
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

  useEffect(() => {
    if (!list || list.error !== null || list.stores.some(({ id }) => id === currentId)) return
    // A store added a moment ago is missing from an older list: only a list asked for since then can say that it is gone.
    if (list.askedAfter !== switches) void reload()
    else if (list.stores[0]) choose(list.stores[0].id)
  }, [list, currentId, choose, reload])

  const store = list?.stores.find(({ id }) => id === currentId) ?? null
  return { stores: list?.stores ?? null, error: list?.error ?? null, storeId: store?.id ?? null, store, choose, reload }
}
