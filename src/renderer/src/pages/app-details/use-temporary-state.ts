import { useEffect, useState } from 'react'

/** State that is reset to null after `ms`. Each new value restarts the timer. */
export function useTemporaryState<Value extends object>(ms: number): [Value | null, (value: Value) => void] {
  const [value, setValue] = useState<Value | null>(null)
  useEffect(() => {
    if (!value) return
    const timer = setTimeout(() => setValue(null), ms)
    return () => clearTimeout(timer)
  }, [value, ms])
  return [value, setValue]
}
