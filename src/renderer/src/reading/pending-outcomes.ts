import { useSyncExternalStore } from 'react'
import { createListeners } from '../listeners'

/** Why the outcome of a change is still unknown: the service can't be reached, or is slow. */
type PendingReason = 'unreachable' | 'slow'

const open = new Map<symbol, { why: PendingReason; askedAt: string }>()
const listeners = createListeners()

/** The page and the store that are open. */
let place = ''

/** Call when another page or store is opened, so that notices on earlier changes don't seem to be about this page. */
export function setCurrentPlace(next: string): void {
  place = next
  listeners.notify()
}

/** Tracks a change whose outcome may stay unknown for a while. Call `close` once it is known. */
export function trackOutcome() {
  const key = Symbol()
  const askedAt = place
  let isClosed = false
  return {
    note(why: PendingReason) {
      if (isClosed) return
      open.set(key, { why, askedAt })
      listeners.notify()
    },
    close() {
      isClosed = true
      if (open.delete(key)) listeners.notify()
    },
  }
}

/** Why the outcome of a change on this page is not known yet, if there is one. The merchant need not wait for it. */
export function usePendingOutcome(): PendingReason | null {
  return useSyncExternalStore(listeners.subscribe, current)
}

function current(): PendingReason | null {
  const ends = [...open.values()].filter(({ askedAt }) => askedAt === place).map(({ why }) => why)
  return ends.includes('unreachable') ? 'unreachable' : (ends[0] ?? null)
}
