import { useEffect, useState } from 'react'

/** Shorter scroll movements are ignored, since even a resting finger moves the page a little. */
const MIN_SCROLL_PX = 8

/** Returns the direction of the last scroll movement; "up" at the top of the page. */
export function useScrollDirection(): 'up' | 'down' {
  const [way, setWay] = useState<'up' | 'down'>('up')
  useEffect(() => {
    let last = window.scrollY
    const onScroll = () => {
      const { scrollY } = window
      if (scrollY > MIN_SCROLL_PX && Math.abs(scrollY - last) < MIN_SCROLL_PX) return
      setWay(scrollY > last && scrollY > MIN_SCROLL_PX ? 'down' : 'up')
      last = scrollY
    }
    window.addEventListener('scroll', onScroll, { passive: true })
    return () => window.removeEventListener('scroll', onScroll)
  }, [])
  return way
}
