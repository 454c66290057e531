import { useEffect, useEffectEvent, useRef } from 'react'

/** Calls `onChange` when the value changes, but not when it is first loaded. */
export function useOnChange(value: string | undefined, onChange: () => Promise<unknown>): void {
  const before = useRef(value)
  const notify = useEffectEvent(onChange)
  useEffect(() => {
    if (before.current !== undefined && before.current !== value) void notify()
    before.current = value
  }, [value])
}
