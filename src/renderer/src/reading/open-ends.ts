import { useSyncExternalStore } from 'react'
import { createListeners } from '../listeners'

/** Why nobody can say yet what became of a change: there is no line to the service, or it takes its time. */
type OpenEnd = 'no line' | 'slow'

const open = new Map<symbol, OpenEnd>()
const listeners = createListeners()

/** A change that may turn out to have an open end; `close` once that is known. */
export function openEnd() {
  const key = Symbol()
  let isClosed = false
  return {
    note(why: OpenEnd) {
      if (isClosed) return
      open.set(key, why)
      listeners.tell()
    },
    close() {
      isClosed = true
      if (open.delete(key)) listeners.tell()
    },
  }
}

/** Whether the merchant waits for something whose end nobody knows yet: then they can leave it. */
export function useOpenEnd(): OpenEnd | null {
  return useSyncExternalStore(listeners.listen, current)
}

function current(): OpenEnd | null {
  const ends = [...open.values()]
  return ends.includes('no line') ? 'no line' : (ends[0] ?? null)
}
