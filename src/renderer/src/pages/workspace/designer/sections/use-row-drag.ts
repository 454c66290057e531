import { type CSSProperties, type KeyboardEvent, type PointerEvent, useRef, useState } from 'react'

/** What stands between two rows. */
const GAP = 4
const USUAL_HEIGHT = 56

interface Drag {
  from: number
  /** How far the pointer has come, downwards. */
  by: number
  rowHeight: number
}

/**
 * Rows that are put into another order by a grip: with the pointer, or with the arrow keys while it has the focus.
 * `onMove` gets the row's place before and after.
 */
export function useRowDrag(count: number, onMove: (from: number, to: number) => void) {
  const [drag, setDrag] = useState<Drag | null>(null)
  const startY = useRef(0)
  const within = (place: number) => Math.max(0, Math.min(place, count - 1))
  const target = drag && within(drag.from + Math.round(drag.by / drag.rowHeight))

  function take(event: PointerEvent<HTMLElement>, from: number) {
    if (event.button !== 0) return
    const row = event.currentTarget.closest('li')
    event.currentTarget.setPointerCapture(event.pointerId)
    startY.current = event.clientY
    setDrag({ from, by: 0, rowHeight: row?.offsetHeight ? row.offsetHeight + GAP : USUAL_HEIGHT })
  }

  function drop() {
    setDrag(null)
    if (drag && target !== null && target !== drag.from) onMove(drag.from, target)
  }

  /** Those between the old place and the new one make room. */
  function shiftOf(index: number): number {
    if (!drag || target === null) return 0
    if (index === drag.from) return drag.by
    if (drag.from < index && index <= target) return -drag.rowHeight
    return target <= index && index < drag.from ? drag.rowHeight : 0
  }

  return {
    isOn: drag !== null,
    rowProps: (index: number): { style?: CSSProperties; 'data-lifted'?: true } => {
      const shift = shiftOf(index)
      return {
        ...(shift !== 0 && { style: { transform: `translateY(${shift}px)` } }),
        ...(index === drag?.from && { 'data-lifted': true }),
      }
    },
    gripProps: (index: number) => ({
      onPointerDown: (event: PointerEvent<HTMLElement>) => take(event, index),
      onPointerMove: ({ clientY }: PointerEvent) => drag && setDrag({ ...drag, by: clientY - startY.current }),
      onPointerUp: drop,
      onPointerCancel: drop,
      onKeyDown: (event: KeyboardEvent) => {
        const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
        if (!step || index + step !== within(index + step)) return
        event.preventDefault()
        onMove(index, index + step)
      },
    }),
  }
}
