import { useSyncExternalStore } from 'react'
import { createListeners } from '../listeners'

/** What the window itself knows for an id of a store or an app, and nobody else could tell it. */
interface LastingState<Value> {
  /** Of no id nothing is known. */
  now: (id: string | null) => Value
  put: (id: string, value: Value | ((now: Value) => Value)) => void
}

/** By the state and the id. */
const values = new Map<string, unknown>()
const listeners = createListeners()
let states = 0

/**
 * What was written on a card, or how a send ended: it waits there while another page or store is open, or while the
 * merchant signs in again because the service has ended their sign-in.
 */
export function createLastingState<Value>(empty: Value): LastingState<Value> {
  states += 1
  const state = states
  const now = (id: string | null) => (values.get(`${state} ${id}`) as Value | undefined) ?? empty
  return {
    now,
    put(id, value) {
      values.set(`${state} ${id}`, value instanceof Function ? value(now(id)) : value)
      listeners.tell()
    },
  }
}

export function useLastingState<Value>(state: LastingState<Value>, id: string | null): Value {
  return useSyncExternalStore(listeners.listen, () => state.now(id))
}

/** To call when the merchant signs out. */
export function forgetLastingStates(): void {
  values.clear()
  listeners.tell()
}
