import { useEffect, useState } from 'react'

/** A finger that rests on the page moves it by a few points. */
const STILL_PX = 8

/** Which way the shopper scrolled last; at the top of the page the way up. */
export function useScrollWay(): 'up' | 'down' {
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
