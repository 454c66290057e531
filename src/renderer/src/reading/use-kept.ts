import { useState } from 'react'

/** The last value that there was, while another one is on its way: the forms of a page stay open meanwhile. */
export function useKept<Value>(value: Value | null): Value | null {
  const [kept, setKept] = useState(value)
  if (value !== null && value !== kept) setKept(value)
  return value ?? kept
}
