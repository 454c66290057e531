import { useState } from 'react'
import { getStoredValue, setStoredValue } from '../storage'
import { sendWindowEvent, useWindowEvent } from '../window-events'

/** A page that is opened for a request must mount within this time to show its chat. */
const OPENING_MS = 2_000

let openingUntil = 0

/** Shows the chat on the current page, and on the next page if it opens within two seconds. */
export function showChat(): void {
  showChatOnNextPage()
  sendWindowEvent('tsl-show-chat')
}

/** Makes the next page open with its chat visible, since the merchant's message is there. */
export function showChatOnNextPage(): void {
  openingUntil = performance.now() + OPENING_MS
}

/** Whether a page that mounts now was opened for a request to the assistant, and should show its chat. */
export function shouldShowChatOnMount(): boolean {
  return performance.now() < openingUntil
}

interface ChatOpenOptions {
  /** Whether the chat is open by default, before the merchant has opened or closed it. */
  isOpenByDefault?: boolean
  /**
   * Whether there is no room for the chat next to the page. The chat is then closed until the merchant, or a message to
   * the assistant, opens it.
   */
  isTight?: boolean
  /** Whether the chat was open in a narrow window when the merchant left the page. */
  wasDemanded?: boolean
}

interface ChatOpen {
  isOpen: boolean
  toggle: () => void
  /** In a narrow window: shows the chat in place of the page (true), or the page again (false). */
  setOpenOnDemand: (isDemanded: boolean) => void
}

/**
 * The open state of a page's chat. If there is room for both, the merchant's choice is stored under `key`; otherwise
 * the page opens without the chat.
 */
export function useChatOpen(key: string, options: ChatOpenOptions = {}): ChatOpen {
  const { isOpenByDefault = true, isTight = false, wasDemanded = false } = options
  // Applies if there is room for the page and the chat.
  const [isOpenByChoice, setOpenByChoice] = useState(() => loadChoice(key, isOpenByDefault))
  // Applies if there is no room, and is not stored.
  const [isOpenOnDemand, setOpenOnDemand] = useState(() => wasDemanded || shouldShowChatOnMount())
  const isOpen = isTight ? isOpenOnDemand : isOpenByChoice

  function choose(next: boolean) {
    storeChoice(key, next)
    setOpenByChoice(next)
  }
  useWindowEvent('tsl-show-chat', () => {
    choose(true)
    setOpenOnDemand(true)
  })
  return {
    isOpen,
    toggle() {
      setOpenOnDemand(!isOpen)
      if (!isTight) choose(!isOpen)
    },
    setOpenOnDemand,
  }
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
