import { type CSSProperties, type KeyboardEvent, type PointerEvent, useEffect, useRef, useState } from 'react'
import { clamp } from '#shared/designer/values'

/** Space between two rows, in pixels. */
const ROW_GAP = 4
const DEFAULT_ROW_HEIGHT = 56
/** While a row is dragged within `SCROLL_EDGE` pixels of an edge, the list scrolls by `SCROLL_STEP` per frame. */
const SCROLL_EDGE = 48
const SCROLL_STEP = 9
/** How many pixels a row grabbed near an edge must be dragged towards the edge before the list scrolls. */
const DRAG_THRESHOLD = 4

interface Drag {
  id: string
  /** Distance in pixels that the row was dragged down. */
  offset: number
  rowHeight: number
}

/**
 * Lets the merchant reorder rows with a drag handle, or with the arrow keys while the handle has the focus. `onMove`
 * receives the row's id and its new index.
 */
export function useRowDrag(ids: readonly string[], onMove: (id: string, to: number) => void) {
  const [drag, setDrag] = useState<Drag | null>(null)
  // The dragged row may have been removed meanwhile, for example by the assistant.
  const fromIndex = drag ? ids.indexOf(drag.id) : -1
  if (drag && fromIndex === -1) setDrag(null)
  /**
   * Vertical positions of the pointer: `grabbedY` when it grabbed the row, `y` now. The drag's `offset` is measured
   * from `startY`, which moves along when the list scrolls.
   */
  const pointer = useRef({ grabbedY: 0, startY: 0, y: 0 })
  const list = useRef<HTMLUListElement>(null)
  const clampIndex = (index: number) => clamp(index, 0, ids.length - 1)
  const targetIndex = drag && clampIndex(fromIndex + Math.round(drag.offset / drag.rowHeight))
  const isDragging = drag !== null

  function startDrag(event: PointerEvent<HTMLElement>, id: string) {
    if (event.button !== 0) return
    const row = event.currentTarget.closest('li')
    event.currentTarget.setPointerCapture(event.pointerId)
    pointer.current = { grabbedY: event.clientY, startY: event.clientY, y: event.clientY }
    setDrag({ id, offset: 0, rowHeight: row?.offsetHeight ? row.offsetHeight + ROW_GAP : DEFAULT_ROW_HEIGHT })
  }

  function moveDrag({ clientY }: PointerEvent) {
    if (!drag) return
    pointer.current.y = clientY
    setDrag({ ...drag, offset: clientY - pointer.current.startY })
  }

  function drop() {
    setDrag(null)
    if (drag && targetIndex !== null && targetIndex !== fromIndex) onMove(drag.id, targetIndex)
  }

  useEffect(() => {
    const scroller = isDragging ? list.current?.parentElement : null
    if (!scroller) return
    let frame = requestAnimationFrame(function scroll() {
      frame = requestAnimationFrame(scroll)
      const previousTop = scroller.scrollTop
      const step = getScrollStep(scroller, pointer.current)
      if (step !== 0) scroller.scrollTop += step
      const scrolled = scroller.scrollTop - previousTop
      if (scrolled === 0) return
      // The list has moved under the pointer, so the row was dragged by that distance too.
      pointer.current.startY -= scrolled
      const offset = pointer.current.y - pointer.current.startY
      setDrag((current) => current && { ...current, offset })
    })
    return () => cancelAnimationFrame(frame)
  }, [isDragging])

  /** Returns how many pixels a row is shifted down. Rows between the old and the new position make room. */
  function getRowShift(index: number): number {
    if (!drag || targetIndex === null) return 0
    const { offset, rowHeight } = drag
    // Keep the dragged row within the list: below the end, it would make the list longer and longer.
    if (index === fromIndex) return clamp(offset, -fromIndex * rowHeight, (ids.length - 1 - fromIndex) * rowHeight)
    if (fromIndex < index && index <= targetIndex) return -rowHeight
    if (targetIndex <= index && index < fromIndex) return rowHeight
    return 0
  }

  return {
    listProps: { ref: list, 'data-dragging': isDragging || undefined },
    rowProps: (index: number): { style?: CSSProperties; 'data-lifted'?: true } => {
      const shift = getRowShift(index)
      return {
        ...(shift !== 0 && { style: { transform: `translateY(${shift}px)` } }),
        ...(drag && index === fromIndex && { 'data-lifted': true }),
      }
    },
    gripProps: (id: string) => ({
      onPointerDown: (event: PointerEvent<HTMLElement>) => startDrag(event, id),
      onPointerMove: moveDrag,
      onPointerUp: drop,
      onPointerCancel: drop,
      onKeyDown: (event: KeyboardEvent) => {
        const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
        if (!step) return
        event.preventDefault()
        const to = ids.indexOf(id) + step
        if (to === clampIndex(to)) onMove(id, to)
      },
    }),
  }
}

/** Returns how far the list scrolls in one frame: up or down while the row is dragged near an edge, otherwise 0. */
function getScrollStep(scroller: Element, { grabbedY, y }: { grabbedY: number; y: number }): number {
  const { top, bottom } = scroller.getBoundingClientRect()
  // If the row was grabbed near the edge, scroll only once it is dragged towards the edge.
  if (y < Math.min(top + SCROLL_EDGE, grabbedY - DRAG_THRESHOLD)) return -SCROLL_STEP
  if (y > Math.max(bottom - SCROLL_EDGE, grabbedY + DRAG_THRESHOLD)) return SCROLL_STEP
  return 0
}
