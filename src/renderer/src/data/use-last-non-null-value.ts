import { useState } from 'react'

/** Returns the last value that was not null, so that a page's forms stay open while a new value loads. */
export function useLastNonNullValue<Value>(value: Value | null): Value | null {
  const [lastValue, setLastValue] = useState(value)
  if (value !== null && value !== lastValue) setLastValue(value)
  return value ?? lastValue
}
