import { useSyncExternalStore } from 'react'
import { createListenerRegistry } from '../listeners'

/** Client-side state, per store or app id. Unlike a cached query, it can't be loaded again. */
interface GlobalState<Value> {
  /** Returns the empty value for a null id. */
  now: (id: string | null) => Value
  put: (id: string, value: Value | ((now: Value) => Value)) => void
}

/** The values of all states, keyed by state number and id. */
const values = new Map<string, unknown>()
const listeners = createListenerRegistry()
let stateCount = 0

/**
 * Creates state that survives unmounting, such as a draft or the result of a submission. It is kept while another page
 * or store is open, and while the merchant signs in again after an expired session.
 */
export function createGlobalState<Value>(empty: Value): GlobalState<Value> {
  stateCount += 1
  const stateNumber = stateCount
  const now = (id: string | null) => (values.get(`${stateNumber} ${id}`) as Value | undefined) ?? empty
  return {
    now,
    put(id, value) {
      values.set(`${stateNumber} ${id}`, value instanceof Function ? value(now(id)) : value)
      listeners.notify()
    },
  }
}

export function useGlobalState<Value>(state: GlobalState<Value>, id: string | null): Value {
  return useSyncExternalStore(listeners.subscribe, () => state.now(id))
}

/** Deletes all values. Call when the merchant signs out. */
export function clearGlobalStates(): void {
  values.clear()
  listeners.notify()
}
