import { useEffect, useEffectEvent } from 'react'

/**
 * Calls `check` periodically, or not at all if `everyMs` is null. Each new `restartKey` restarts the interval. Waits for
 * a slow check instead of starting the next one: reloading a cached query again would cancel the request, so its response
 * would never arrive.
 */
export function usePolling(check: () => Promise<unknown>, everyMs: number | null, restartKey?: unknown): void {
  const startCheck = useEffectEvent(check)
  // biome-ignore lint/correctness/useExhaustiveDependencies: `restartKey` only restarts the interval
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
  }, [everyMs, restartKey])
}
