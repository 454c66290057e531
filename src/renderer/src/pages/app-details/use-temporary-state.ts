import { useEffect, useState } from 'react'

/** State that is reset to null after `ms`. Each new value restarts the timer. */
export function useTemporaryState<Value extends object>(ms: number): [Value | null, (value: Value) => void] {
  const [shown, setShown] = useState<Value | null>(null)
  useEffect(() => {
    if (!shown) return
    const timer = setTimeout(() => setShown(null), ms)
    return () => clearTimeout(timer)
  }, [shown, ms])
  return [shown, setShown]
}
