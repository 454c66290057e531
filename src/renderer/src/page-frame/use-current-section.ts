import { type RefObject, useEffect, useRef, useState } from 'react'
import { prefersReducedMotion } from '../appearance/prefers-reduced-motion'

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
  // Set by `goTo`, so that its target stays the current section: scrolling there passes other sections, and the last
  // sections can't reach the top.
  const ignoresScroll = useRef(false)

  useEffect(() => {
    const element = area.current
    if (!element) return
    const update = () => {
      // Skip this while the page is hidden: in a narrow window, the chat may replace it.
      if (!ignoresScroll.current && element.checkVisibility())
        setCurrentId((last) => findCurrentSection(element, ids) ?? last)
    }
    const followScroll = () => {
      ignoresScroll.current = false
    }
    followScroll()
    update()
    const abortController = new AbortController()
    const { signal } = abortController
    element.addEventListener('scroll', update, { passive: true, signal })
    // The merchant's own scrolling begins with one of these events, unlike the scrolling by `goTo`.
    for (const eventType of ['wheel', 'pointerdown', 'keydown']) {
      element.addEventListener(eventType, followScroll, { passive: true, signal })
    }
    return () => abortController.abort()
  }, [area, ids])

  function goTo(id: Id) {
    const section = document.getElementById(id)
    if (!section) return
    section.scrollIntoView({ block: 'start', behavior: prefersReducedMotion() ? 'auto' : 'smooth' })
    ignoresScroll.current = true
    setCurrentId(id)
    // Move the focus, so that the next Tab continues in the section, not with the next link.
    section.tabIndex = -1
    section.focus({ preventScroll: true })
  }
  return { currentId, goTo }
}

function findCurrentSection<Id extends string>(area: HTMLElement, ids: readonly Id[]): Id | undefined {
  const isAtEnd = area.scrollTop > 0 && area.scrollTop + area.clientHeight >= area.scrollHeight - END_TOLERANCE_PX
  if (isAtEnd) return ids.at(-1)
  const thresholdY = area.getBoundingClientRect().top + TOP_DISTANCE_PX
  const passedIds = ids.filter((id) => {
    const section = document.getElementById(id)
    return section !== null && section.getBoundingClientRect().top <= thresholdY
  })
  return passedIds.at(-1) ?? ids[0]
}
