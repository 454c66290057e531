import { useState } from 'react'
import { getStoredValue, setStoredValue } from '../storage'
import { sendWindowEvent, useWindowEvent } from '../window-events'

/** A page that is opened for a request must mount within this time to show its chat. */
const OPENING_MS = 2_000

let openingUntil = 0

/** Shows the chat on the current page, and on the next page if it opens within two seconds. */
export function showChat(): void {
  openingUntil = performance.now() + OPENING_MS
  sendWindowEvent('tsl-show-chat')
}

/** Whether a page that mounts now was opened for a request to the assistant, and should show its chat. */
export function shouldShowChatOnMount(): boolean {
  return performance.now() < openingUntil
}

interface NarrowPageOptions {
  /**
   * Whether there is no room for the chat next to the page. The chat is then closed until the merchant, or a message to
   * the assistant, opens it.
   */
  hasNoRoom?: boolean
  /** Whether the chat was open in a narrow window when the merchant left the page. */
  wasOpenOnDemand?: boolean
}

/**
 * The open state of a page's chat. Next to the page, the chat is open or closed as the merchant last left it, which is
 * stored under `key`. Without room for both, the chat covers part of the page, and is closed until it is needed.
 * `setOpenOnDemand` then shows the chat in place of the page (true), or the page again (false).
 */
export function useChatOpen(
  key: string,
  isOpenByDefault = true,
  { hasNoRoom = false, wasOpenOnDemand = false }: NarrowPageOptions = {},
): [isOpen: boolean, toggle: () => void, setOpenOnDemand: (isDemanded: boolean) => void] {
  const [isOpenNextToPage, setOpenNextToPage] = useState(() => loadChoice(key, isOpenByDefault))
  const [isOpenOnDemand, setOpenOnDemand] = useState(() => wasOpenOnDemand || shouldShowChatOnMount())
  const isOpen = hasNoRoom ? isOpenOnDemand : isOpenNextToPage

  function choose(next: boolean) {
    storeChoice(key, next)
    setOpenNextToPage(next)
  }
  useWindowEvent('tsl-show-chat', () => {
    choose(true)
    setOpenOnDemand(true)
  })

  function toggle() {
    // Also applies next to the page, so that the chat stays as it is if the window becomes narrower.
    setOpenOnDemand(!isOpen)
    if (!hasNoRoom) choose(!isOpen)
  }

  return [isOpen, toggle, setOpenOnDemand]
}

/** Returns the merchant's last choice, or the default. A request to the assistant also counts as opening the chat. */
function loadChoice(key: string, isOpenByDefault: boolean): boolean {
  if (shouldShowChatOnMount()) storeChoice(key, true)
  const stored = getStoredValue(key)
  return stored === null ? isOpenByDefault : stored !== '1'
}

/** Stores whether the chat is hidden: “1” if it is, otherwise “0”. */
function storeChoice(key: string, isOpen: boolean): void {
  setStoredValue(key, isOpen ? '0' : '1')
}
