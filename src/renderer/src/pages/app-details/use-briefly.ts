import { useEffect, useState } from 'react'

/** Something to show for a while, and the way to show it; each time anew, it stays for the whole while. */
export function useBriefly<Value extends object>(ms: number): [Value | null, (value: Value) => void] {
  const [shown, setShown] = useState<Value | null>(null)
  useEffect(() => {
    if (!shown) return
    const timer = setTimeout(() => setShown(null), ms)
    return () => clearTimeout(timer)
  }, [shown, ms])
  return [shown, setShown]
}
