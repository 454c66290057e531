import { type CSSProperties, type KeyboardEvent, type PointerEvent, useEffect, useEffectEvent, useState } from 'react'
import { clamp } from '#shared/designer/values'

/** Space between two rows, in pixels. */
const ROW_GAP = 4
const DEFAULT_ROW_HEIGHT = 56

interface Drag {
  id: string
  /** Vertical position of the pointer when it grabbed the row. */
  startY: number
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
  const clampIndex = (index: number) => clamp(index, 0, ids.length - 1)
  const targetIndex = drag && clampIndex(fromIndex + Math.round(drag.offset / drag.rowHeight))
  const isDragging = drag !== null

  function startDrag(event: PointerEvent<HTMLElement>, id: string) {
    if (event.button !== 0) return
    const row = event.currentTarget.closest('li')
    event.currentTarget.setPointerCapture(event.pointerId)
    const rowHeight = row?.offsetHeight ? row.offsetHeight + ROW_GAP : DEFAULT_ROW_HEIGHT
    setDrag({ id, startY: event.clientY, offset: 0, rowHeight })
  }

  const moveDrag = useEffectEvent(({ clientY }: MouseEvent) => {
    if (drag) setDrag({ ...drag, offset: clientY - drag.startY })
  })
  const drop = useEffectEvent(() => {
    setDrag(null)
    if (drag && targetIndex !== null && targetIndex !== fromIndex) onMove(drag.id, targetIndex)
  })
  useEffect(() => {
    if (!isDragging) return
    const onPointerMove = (event: MouseEvent) => moveDrag(event)
    const onPointerEnd = () => drop()
    window.addEventListener('pointermove', onPointerMove)
    window.addEventListener('pointerup', onPointerEnd)
    window.addEventListener('pointercancel', onPointerEnd)
    return () => {
      window.removeEventListener('pointermove', onPointerMove)
      window.removeEventListener('pointerup', onPointerEnd)
      window.removeEventListener('pointercancel', onPointerEnd)
    }
  }, [isDragging])

  /** Returns how many pixels a row is shifted down. Rows between the old and the new position make room. */
  function getRowShift(index: number): number {
    if (!drag || targetIndex === null) return 0
    const { offset, rowHeight } = drag
    if (index === fromIndex) return offset
    if (fromIndex < index && index <= targetIndex) return -rowHeight
    if (targetIndex <= index && index < fromIndex) return rowHeight
    return 0
  }

  return {
    listProps: { 'data-dragging': isDragging || undefined },
    rowProps: (index: number): { style?: CSSProperties; 'data-lifted'?: true } => {
      const shift = getRowShift(index)
      return {
        ...(shift !== 0 && { style: { transform: `translateY(${shift}px)` } }),
        ...(drag && index === fromIndex && { 'data-lifted': true }),
      }
    },
    gripProps: (id: string) => ({
      onPointerDown: (event: PointerEvent<HTMLElement>) => startDrag(event, id),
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
