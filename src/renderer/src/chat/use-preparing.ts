import { useRef } from 'react'

/**
 * Getting ready keeps the core busy for a moment. A pointer that only comes from the list of stores, which lies over the
 * chat, must not hold up the phone of the store that was picked.
 */
const REST_MS = 1_500

/** Whoever comes to the chat soon writes or presses something: the core gets ready for that. Gives the chat's handlers. */
export function usePreparing() {
  const isPrepared = useRef(false)
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined)

  function prepare() {
    if (isPrepared.current) return
    isPrepared.current = true
    window.tessly.assistant.prepare().catch(() => {}) // The first message does what is left.
  }

  return {
    onPointerEnter: () => {
      resting.current = setTimeout(prepare, REST_MS)
    },
    onPointerLeave: () => clearTimeout(resting.current),
    onInput: prepare,
  }
}
