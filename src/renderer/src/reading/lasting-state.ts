import { useSyncExternalStore } from 'react'
import { createListeners } from '../listeners'

/** State of the window itself, per store or app id. It can't be loaded again from anywhere. */
interface LastingState<Value> {
  /** For a null id, the empty value. */
  now: (id: string | null) => Value
  put: (id: string, value: Value | ((now: Value) => Value)) => void
}

/** Keyed by state number and id. */
const values = new Map<string, unknown>()
const listeners = createListeners()
let states = 0

/**
 * State that survives unmounting, such as a draft or the result of a send: while another page or store is open, or
 * while the merchant signs in again after their session has expired.
 */
export function createLastingState<Value>(empty: Value): LastingState<Value> {
  states += 1
  const state = states
  const now = (id: string | null) => (values.get(`${state} ${id}`) as Value | undefined) ?? empty
  return {
    now,
    put(id, value) {
      values.set(`${state} ${id}`, value instanceof Function ? value(now(id)) : value)
      listeners.notify()
    },
  }
}

export function useLastingState<Value>(state: LastingState<Value>, id: string | null): Value {
  return useSyncExternalStore(listeners.subscribe, () => state.now(id))
}

/** Call when the merchant signs out. */
export function forgetLastingStates(): void {
  values.clear()
  listeners.notify()
}
