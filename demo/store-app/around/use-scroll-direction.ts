import { useEffect, useState } from 'react'

/** Shorter scroll movements are ignored, since even a resting finger moves the page a little. */
const STILL_PX = 8

/** Returns the direction of the last scroll movement; "up" at the top of the page. */
export function useScrollDirection(): 'up' | 'down' {
  const [way, setWay] = useState<'up' | 'down'>('up')
  useEffect(() => {
    let last = window.scrollY
    const onScroll = () => {
      const { scrollY } = window
      if (scrollY > STILL_PX && Math.abs(scrollY - last) < STILL_PX) return
      setWay(scrollY > last && scrollY > STILL_PX ? 'down' : 'up')
      last = scrollY
    }
    window.addEventListener('scroll', onScroll, { passive: true })
    return () => window.removeEventListener('scroll', onScroll)
  }, [])
  return way
}
