import { useRef } from 'react'

/**
 * How long the pointer must rest on the chat before the core prepares for a message. Preparing keeps the core busy,
 * which would delay the preview if the pointer only crosses the chat after a store was picked.
 */
const HOVER_DELAY_MS = 1_500

/**
 * Returns event handlers for the chat. They start what the assistant needs as soon as the merchant hovers over the chat
 * or starts typing.
 */
export function useAssistantPreload() {
  const isPrepared = useRef(false)
  const hoverTimer = useRef<ReturnType<typeof setTimeout>>(undefined)

  function prepare() {
    if (isPrepared.current) return
    isPrepared.current = true
    // Ignore errors: the first message prepares anything that is missing.
    window.tessly.assistant.prepare().catch(() => {})
  }

  return {
    onPointerEnter: () => {
      hoverTimer.current = setTimeout(prepare, HOVER_DELAY_MS)
    },
    onPointerLeave: () => clearTimeout(hoverTimer.current),
    onInput: prepare,
  }
}
