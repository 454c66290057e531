import { useState } from 'react'

/**
 * Like `useState`, but reset to `initialValue` when the store changes. A late response for the previous store can't
 * change the new store's value.
 */
export function usePerStoreState<Value>(storeId: string | null, initialValue: Value): [Value, (value: Value) => void] {
  const [state, setState] = useState({ storeId, value: initialValue })
  const isOutdated = state.storeId !== storeId
  if (isOutdated) setState({ storeId, value: initialValue })
  const setValue = (value: Value) => setState((current) => (current.storeId === storeId ? { storeId, value } : current))
  return [isOutdated ? initialValue : state.value, setValue]
}
