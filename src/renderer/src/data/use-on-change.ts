import { useEffect, useEffectEvent, useRef } from 'react'

/** Calls `onChange` when the value changes, but not when it is first loaded. */
export function useOnChange(value: string | undefined, onChange: () => unknown): void {
  const previousValue = useRef(value)
  const notify = useEffectEvent(onChange)
  useEffect(() => {
    if (previousValue.current !== undefined && previousValue.current !== value) void notify()
    previousValue.current = value
  }, [value])
}
