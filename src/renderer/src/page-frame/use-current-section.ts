import { type RefObject, useEffect, useState } from 'react'
import { reducedMotion } from '../appearance/reduced-motion'

/** The current section is the last one that has scrolled to within this distance of the top. */
const TOP_DISTANCE_PX = 80
const END_TOLERANCE_PX = 4

/**
 * Returns the current section of a long page, and a function to scroll to another section. `ids` are the ids of the
 * visible sections; while this list is empty, the current section doesn't change.
 */
export function useCurrentSection<Id extends string>(
  area: RefObject<HTMLElement | null>,
  ids: readonly Id[],
  initialId: Id,
): { currentId: Id; goTo: (id: Id) => void } {
  const [currentId, setCurrentId] = useState(initialId)

  useEffect(() => {
    const element = area.current
    if (!element) return
    const update = () => setCurrentId((last) => findCurrentSection(element, ids) ?? last)
    update()
    element.addEventListener('scroll', update, { passive: true })
    return () => element.removeEventListener('scroll', update)
  }, [area, ids])

  function goTo(id: Id) {
    setCurrentId(id)
    const section = document.getElementById(id)
    if (!section) return
    section.scrollIntoView({ block: 'start', behavior: reducedMotion() ? 'auto' : 'smooth' })
    // Move the focus, so that the next Tab continues in the section, not with the next link.
    section.tabIndex = -1
    section.focus({ preventScroll: true })
  }
  return { currentId, goTo }
}

function findCurrentSection<Id extends string>(area: HTMLElement, ids: readonly Id[]): Id | undefined {
  if (area.scrollTop + area.clientHeight >= area.scrollHeight - END_TOLERANCE_PX) return ids.at(-1)
  const thresholdY = area.getBoundingClientRect().top + TOP_DISTANCE_PX
  const passedIds = ids.filter((id) => {
    const section = document.getElementById(id)
    return section !== null && section.getBoundingClientRect().top <= thresholdY
  })
  return passedIds.at(-1) ?? ids[0]
}
