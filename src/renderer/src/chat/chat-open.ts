import { useState } from 'react'
import { readStored, writeStored } from '../storage'
import { sendWindowEvent, useWindowEvent } from '../window-events'

/** The page that a request opens has this long to be there. */
const OPENING_MS = 2_000

let openingUntil = 0

/** Shows the chat of the page on show, and of the one that is being opened for the same request. */
export function showChat(): void {
  showChatOnOpening()
  sendWindowEvent('tsl-show-chat')
}

/** A page that opens now shows its chat: the merchant's message is there. */
export function showChatOnOpening(): void {
  openingUntil = performance.now() + OPENING_MS
}

/** Whether a page that opens now opens for a request. */
export function isOpeningForRequest(): boolean {
  return performance.now() < openingUntil
}

interface ChatOpenOptions {
  /** The choice of a page that was never asked. */
  firstVisit?: boolean
  /** There is too little room for the chat beside what the page shows: it comes on demand. */
  isTight?: boolean
  /** It had that place when the merchant left the page. */
  wasDemanded?: boolean
}

interface ChatOpen {
  isOpen: boolean
  toggle: () => void
  /** Where there is no room for both: brings the chat, or lets the page have its place again. */
  demand: (isDemanded: boolean) => void
}

/**
 * Whether a page shows its chat. What the merchant chooses where there is room for both is remembered under the page's
 * own key; where there is none, the page opens without it.
 */
export function useChatOpen(key: string, options: ChatOpenOptions = {}): ChatOpen {
  const { firstVisit = true, isTight = false, wasDemanded = false } = options
  const [isChosen, setChosen] = useState(() => isShownAtFirst(key, firstVisit))
  const [isDemanded, setDemanded] = useState(() => wasDemanded || isOpeningForRequest())
  const isOpen = isTight ? isDemanded : isChosen

  function choose(next: boolean) {
    writeStored(key, next ? '0' : '1')
    setChosen(next)
  }
  useWindowEvent('tsl-show-chat', () => {
    choose(true)
    setDemanded(true)
  })
  return {
    isOpen,
    toggle() {
      setDemanded(!isOpen)
      if (!isTight) choose(!isOpen)
    },
    demand: setDemanded,
  }
}

function isShownAtFirst(key: string, firstVisit: boolean): boolean {
  if (isOpeningForRequest()) writeStored(key, '0')
  const stored = readStored(key)
  return stored === null ? firstVisit : stored !== '1'
}
