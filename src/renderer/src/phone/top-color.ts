import { useEffect, useState } from 'react'
import type { GuestViewHandle } from './guest-view'
import { getPageTopColor } from './top-color.in-page'

const FIRST_COLOR_POLL_MS = 1_500
const COLOR_POLL_MS = 3_000
const WHITE = [255, 255, 255]
const TRANSPARENT = 'rgba(0, 0, 0, 0)'

/** Polls the colour at the top of the store's app, which is the background of the phone's status bar. */
export function useAppTopColor(view: GuestViewHandle | null): string {
  const [color, setColor] = useState('#ffffff')

  useEffect(() => {
    if (!view) return
    let timer: ReturnType<typeof setTimeout>
    let isActive = true
    async function poll(guest: GuestViewHandle) {
      const result = await guest.run(getPageTopColor)
      if (!isActive) return
      if (typeof result === 'string' && result !== '' && result !== TRANSPARENT) setColor(result)
      timer = setTimeout(poll, COLOR_POLL_MS, guest)
    }
    timer = setTimeout(poll, FIRST_COLOR_POLL_MS, view)
    return () => {
      isActive = false
      clearTimeout(timer)
    }
  }, [view])

  return color
}

/** Returns the text colour of the status bar: dark on a light background, white on a dark one. */
export function statusTextFor(background: string): '#111111' | '#ffffff' {
  const [red = 0, green = 0, blue = 0] = parseChannels(background)
  const luma = (0.2126 * red + 0.7152 * green + 0.0722 * blue) / 255
  return luma > 0.6 ? '#111111' : '#ffffff'
}

function parseChannels(color: string): number[] {
  const pairs = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(color)?.slice(1)
  if (pairs) return pairs.map((pair) => Number.parseInt(pair, 16))
  const numbers = /^rgba?\(/.test(color) ? (color.match(/\d+/g) ?? []) : []
  return numbers.length < 3 ? WHITE : numbers.map(Number)
}
