import { type RefObject, useEffect, useState } from 'react'
import { prefersStill } from '../appearance/prefers-still'

/** How far below the top of the scroll area a section begins to count as the one that is read. */
const LINE_PX = 80
const END_PX = 4

/**
 * Which section of a long page is in sight, and the way to another one. `ids` are the sections on show, by the ids of
 * their elements; while there are none, the last mark stays.
 */
export function useSections<Id extends string>(
  area: RefObject<HTMLElement | null>,
  ids: readonly Id[],
  first: Id,
): { marked: Id; goTo: (id: Id) => void } {
  const [marked, setMarked] = useState(first)

  useEffect(() => {
    const element = area.current
    if (!element) return
    const mark = () => setMarked((last) => sectionInSight(element, ids) ?? last)
    mark()
    element.addEventListener('scroll', mark, { passive: true })
    return () => element.removeEventListener('scroll', mark)
  }, [area, ids])

  function goTo(id: Id) {
    document.getElementById(id)?.scrollIntoView({ block: 'start', behavior: prefersStill() ? 'auto' : 'smooth' })
    setMarked(id)
  }
  return { marked, goTo }
}

function sectionInSight<Id extends string>(area: HTMLElement, ids: readonly Id[]): Id | undefined {
  const isAtEnd = area.scrollTop > 0 && area.scrollTop + area.clientHeight >= area.scrollHeight - END_PX
  if (isAtEnd) return ids.at(-1)
  const line = area.getBoundingClientRect().top + LINE_PX
  const passed = ids.filter((id) => {
    const section = document.getElementById(id)
    return section !== null && section.getBoundingClientRect().top <= line
  })
  return passed.at(-1) ?? ids[0]
}
