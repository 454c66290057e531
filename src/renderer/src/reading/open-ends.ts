import { useSyncExternalStore } from 'react'
import { createListeners } from '../listeners'

/** Why nobody can say yet what became of a change: there is no line to the service, or it takes its time. */
type OpenEnd = 'no line' | 'slow'

const open = new Map<symbol, { why: OpenEnd; askedAt: string }>()
const listeners = createListeners()

/** The page and the store that show. */
let place = ''

/** To call when others show: nobody takes what is said of an earlier change for what they do there. */
export function notePlace(next: string): void {
  place = next
  listeners.tell()
}

/** A change that may turn out to have an open end; `close` once that is known. */
export function openEnd() {
  const key = Symbol()
  const askedAt = place
  let isClosed = false
  return {
    note(why: OpenEnd) {
      if (isClosed) return
      open.set(key, { why, askedAt })
      listeners.tell()
    },
    close() {
      isClosed = true
      if (open.delete(key)) listeners.tell()
    },
  }
}

/** Whether the merchant waits here for something whose end nobody knows yet: then they can leave it. */
export function useOpenEnd(): OpenEnd | null {
  return useSyncExternalStore(listeners.listen, current)
}

function current(): OpenEnd | null {
  const ends = [...open.values()].filter(({ askedAt }) => askedAt === place).map(({ why }) => why)
  return ends.includes('no line') ? 'no line' : (ends[0] ?? null)
}
