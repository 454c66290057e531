import { useState } from 'react'
import { readStored, writeStored } from '../storage'
import { sendWindowEvent, useWindowEvent } from '../window-events'

/** A page that is opened for a request has this long to mount. */
const OPENING_MS = 2_000

let openingUntil = 0

/** Shows the chat on the current page, and on the page that is being opened for the same request. */
export function showChat(): void {
  showChatOnOpening()
  sendWindowEvent('tsl-show-chat')
}

/** The next page to open shows its chat, since the merchant's message is there. */
export function showChatOnOpening(): void {
  openingUntil = performance.now() + OPENING_MS
}

/** Whether a page that is mounted now was opened for a request. */
export function isOpeningForRequest(): boolean {
  return performance.now() < openingUntil
}

interface ChatOpenOptions {
  /** Whether the chat is open until the merchant chooses. */
  firstVisit?: boolean
  /** There is too little room for the chat beside the page, so it only opens on demand. */
  isTight?: boolean
  /** The chat was open on demand when the merchant left the page. */
  wasDemanded?: boolean
}

interface ChatOpen {
  isOpen: boolean
  toggle: () => void
  /** Where there is no room for both: shows the chat in place of the page, or the page again. */
  demand: (isDemanded: boolean) => void
}

/**
 * Whether a page shows its chat. Where there is room for both, the merchant's choice is stored under the page's own
 * key; where there is none, the page opens without the chat.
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
