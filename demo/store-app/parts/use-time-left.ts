import { useEffect, useState } from 'react'

/** Returns the time left until a timestamp, updated every second. */
export function useCountdown(until: number | undefined) {
  const [now, setNow] = useState(Date.now)
  const isOver = until === undefined || until <= now
  useEffect(() => {
    if (isOver) return
    const timer = setInterval(() => setNow(Date.now()), 1_000)
    return () => clearInterval(timer)
  }, [isOver])
  const seconds = isOver ? 0 : Math.floor((until - now) / 1_000)
  return {
    isOver,
    days: Math.floor(seconds / 86_400),
    hours: Math.floor(seconds / 3_600) % 24,
    minutes: Math.floor(seconds / 60) % 60,
    seconds: seconds % 60,
  }
}
