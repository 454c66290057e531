import { useState } from 'react'

/** Like `useState`, but reset to `first` when the store changes. */
export function useStoreState<Value>(storeId: string | null, first: Value): [Value, (value: Value) => void] {
  const [state, setState] = useState({ storeId, value: first })
  const isOthers = state.storeId !== storeId
  if (isOthers) setState({ storeId, value: first })
  return [isOthers ? first : state.value, (value) => setState({ storeId, value })]
}
