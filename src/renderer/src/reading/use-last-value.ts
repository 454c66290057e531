import { useState } from 'react'

/** The last value that was not null, so that the forms of a page stay open while a new one loads. */
export function useLastValue<Value>(value: Value | null): Value | null {
  const [kept, setKept] = useState(value)
  if (value !== null && value !== kept) setKept(value)
  return value ?? kept
}
