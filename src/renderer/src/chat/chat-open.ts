import { useCallback, useState } from 'react'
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

/**
 * Whether a page shows its chat, remembered under the page's own key, and the way to flip it. `firstVisit` is the choice
 * of a page that was never asked.
 */
export function useChatOpen(key: string, firstVisit = true): [shown: boolean, toggle: () => void] {
  const [shown, setShown] = useState(() => isShownAtFirst(key, firstVisit))

  const set = useCallback(
    (next: boolean) => {
      writeStored(key, next ? '0' : '1')
      setShown(next)
    },
    [key],
  )
  useWindowEvent('tsl-show-chat', () => set(true))
  return [shown, () => set(!shown)]
}

function isShownAtFirst(key: string, firstVisit: boolean): boolean {
  if (isOpeningForRequest()) writeStored(key, '0')
  const stored = readStored(key)
  return stored === null ? firstVisit : stored !== '1'
}
