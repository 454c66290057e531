import { useState } from 'react'

/** Like `useState`, but reset to `initialValue` when the store changes. */
export function usePerStoreState<Value>(storeId: string | null, initialValue: Value): [Value, (value: Value) => void] {
  const [state, setState] = useState({ storeId, value: initialValue })
  const isOutdated = state.storeId !== storeId
  if (isOutdated) setState({ storeId, value: initialValue })
  return [isOutdated ? initialValue : state.value, (value) => setState({ storeId, value })]
}
