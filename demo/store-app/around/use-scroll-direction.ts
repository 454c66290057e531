import { useEffect, useState } from 'react'

/** Shorter scroll movements are ignored, since even a resting finger moves the page a little. */
const MIN_SCROLL_PX = 8

/** Returns the direction of the last scroll movement; "up" at the top of the page. */
export function useScrollDirection(): 'up' | 'down' {
  const [direction, setDirection] = useState<'up' | 'down'>('up')
  useEffect(() => {
    let lastScrollY = window.scrollY
    const onScroll = () => {
      const { scrollY } = window
      if (scrollY > MIN_SCROLL_PX && Math.abs(scrollY - lastScrollY) < MIN_SCROLL_PX) return
      setDirection(scrollY > lastScrollY && scrollY > MIN_SCROLL_PX ? 'down' : 'up')
      lastScrollY = scrollY
    }
    window.addEventListener('scroll', onScroll, { passive: true })
    return () => window.removeEventListener('scroll', onScroll)
  }, [])
  return direction
}
