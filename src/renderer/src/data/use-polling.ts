import { useEffect, useEffectEvent } from 'react'

/**
 * Calls `check` periodically, or not at all if `everyMs` is null. Waits for a slow check instead of starting the next
 * one: reloading a cached query again would cancel the request, so its response would never arrive.
 */
export function usePolling(check: () => Promise<unknown>, everyMs: number | null): void {
  const startCheck = useEffectEvent(check)
  useEffect(() => {
    if (everyMs === null) return
    let isChecking = false
    const timer = setInterval(async () => {
      if (isChecking) return
      isChecking = true
      await startCheck()
      isChecking = false
    }, everyMs)
    return () => clearInterval(timer)
  }, [everyMs])
}
