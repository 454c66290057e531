import { type PointerEvent, useCallback, useEffect, useRef, useState } from 'react'
import { clamp } from '#shared/designer/values'
import { getStoredValue, setStoredValue } from '../storage'

const WIDTH_KEY = 'tsl_ai_chat_width'
const DEFAULT_WIDTH = 420
export const MIN_CHAT_WIDTH_PX = 340
export const MAX_CHAT_WIDTH_PX = 640

export type ChatWidth = [
  width: number,
  /** Starts resizing when the handle is pressed. The column follows the pointer until the button is released. */
  startDrag: (event: PointerEvent<HTMLElement>) => void,
  reset: () => void,
  /** Changes the width by `by` pixels, for the arrow keys. */
  resizeBy: (handle: HTMLElement, by: number) => void,
]

/** The width of the chat column, which is stored and shared by all pages. */
export function useChatWidth(): ChatWidth {
  const [width, setWidth] = useState(() => clampWidth(Number(getStoredValue(WIDTH_KEY)) || DEFAULT_WIDTH))
  const stopDrag = useRef<() => void>(null)
  useEffect(() => () => stopDrag.current?.(), [])

  const saveWidth = useCallback((next: number) => {
    const clamped = clampWidth(next)
    setWidth(clamped)
    setStoredValue(WIDTH_KEY, String(clamped))
  }, [])

  function startDrag(event: PointerEvent<HTMLElement>) {
    const handle = event.currentTarget
    const column = handle.parentElement?.getBoundingClientRect()
    if (event.button !== 0 || !column) return
    stopDrag.current?.()
    const isRightToLeft = getComputedStyle(handle).direction === 'rtl'
    const abortController = new AbortController()
    const { signal } = abortController
    const maxWidth = measureMaxWidth(handle)
    let lastWidth = width

    const stop = () => {
      if (signal.aborted) return
      abortController.abort()
      delete document.documentElement.dataset.resizing
      saveWidth(lastWidth)
    }
    const onPointerMove = ({ buttons, clientX }: globalThis.PointerEvent) => {
      // The button was released outside the window, so there was no `pointerup` event.
      if (buttons === 0) return stop()
      const pointerDistance = isRightToLeft ? column.right - clientX : clientX - column.left
      const next = clampWidth(pointerDistance, maxWidth)
      // The stored width may be more than this page's layout allows.
      const visibleWidth = Math.min(lastWidth, maxWidth)
      if (next === visibleWidth) return
      lastWidth = next
      setWidth(lastWidth)
    }

    stopDrag.current = stop
    document.documentElement.dataset.resizing = ''
    handle.setPointerCapture(event.pointerId)
    handle.addEventListener('pointermove', onPointerMove, { signal })
    for (const eventType of ['pointerup', 'pointercancel', 'lostpointercapture'])
      handle.addEventListener(eventType, stop, { signal })
    window.addEventListener('blur', stop, { signal })
  }

  function resizeBy(handle: HTMLElement, by: number) {
    const maxWidth = measureMaxWidth(handle)
    const visibleWidth = Math.min(width, maxWidth)
    const next = clampWidth(visibleWidth + by, maxWidth)
    if (next !== visibleWidth) saveWidth(next)
  }

  return [width, startDrag, () => saveWidth(DEFAULT_WIDTH), resizeBy]
}

function clampWidth(width: number, maxWidth = MAX_CHAT_WIDTH_PX): number {
  return clamp(Math.round(width), MIN_CHAT_WIDTH_PX, maxWidth)
}

/**
 * Measures the widest column that the page's layout allows. Wider values would look the same, so they aren't stored.
 */
function measureMaxWidth({ parentElement: column }: HTMLElement): number {
  if (!column) return MAX_CHAT_WIDTH_PX
  const width = column.style.getPropertyValue('--chat-width')
  column.style.setProperty('--chat-width', `${MAX_CHAT_WIDTH_PX}px`)
  const maxWidth = column.offsetWidth
  column.style.setProperty('--chat-width', width)
  return maxWidth || MAX_CHAT_WIDTH_PX
}
