import { useEffect, useState } from 'react'

/** Shorter movements are ignored: a finger that rests on the page moves it a little. */
const STILL_PX = 8

/** The direction in which the shopper last scrolled; `up` at the top of the page. */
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
