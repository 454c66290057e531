import { useRef } from 'react'

/**
 * How long the pointer has to stay. Preparing keeps the core busy for a moment: when a pointer only crosses the chat
 * after a store was picked in the list above it, that must not delay the store's preview.
 */
const REST_MS = 1_500

/** Prepares the core for a message when the merchant turns to the chat. Returns the chat's event handlers. */
export function usePrepareHandlers() {
  const isPrepared = useRef(false)
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined)

  function prepare() {
    if (isPrepared.current) return
    isPrepared.current = true
    window.tessly.assistant.prepare().catch(() => {}) // The first message prepares whatever is missing.
  }

  return {
    onPointerEnter: () => {
      resting.current = setTimeout(prepare, REST_MS)
    },
    onPointerLeave: () => clearTimeout(resting.current),
    onInput: prepare,
  }
}
