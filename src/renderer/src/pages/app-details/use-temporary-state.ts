import { useEffect, useState } from 'react'

/** State that goes back to null after `ms`. Each new value gets the whole time. */
export function useTemporaryState<Value extends object>(ms: number): [Value | null, (value: Value) => void] {
  const [shown, setShown] = useState<Value | null>(null)
  useEffect(() => {
    if (!shown) return
    const timer = setTimeout(() => setShown(null), ms)
    return () => clearTimeout(timer)
  }, [shown, ms])
  return [shown, setShown]
}
