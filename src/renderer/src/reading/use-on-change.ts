import { useEffect, useEffectEvent, useRef } from 'react'

/** Calls `onChange` when the value changes, but not when it is first loaded. */
export function useOnChange(value: string | undefined, onChange: () => Promise<unknown>): void {
  const before = useRef(value)
  const tell = useEffectEvent(onChange)
  useEffect(() => {
    if (before.current !== undefined && before.current !== value) void tell()
    before.current = value
  }, [value])
}
