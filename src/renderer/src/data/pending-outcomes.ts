import { useSyncExternalStore } from 'react'
import { createListeners } from '../listeners'

/** Why the outcome of a change is still unknown: the service can't be reached, or is slow. */
type PendingReason = 'unreachable' | 'slow'

const open = new Map<symbol, { why: PendingReason; askedAt: string }>()
const listeners = createListeners()

/** Identifies the open page and store, to show notices only where the change was made. */
let currentPlace = ''

/** Call when another page or store is opened, so that notices about changes made elsewhere don't appear there. */
export function setOutcomeNoticeLocation(next: string): void {
  currentPlace = next
  listeners.notify()
}

/** Tracks a change until its outcome is known. Call `note` while the outcome is uncertain, and `close` at the end. */
export function trackChangeOutcome() {
  const key = Symbol()
  const askedAt = currentPlace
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

/** Why the outcome of a change made on this page is still unknown; null if there is no such change. */
export function usePendingOutcomeReason(): PendingReason | null {
  return useSyncExternalStore(listeners.subscribe, current)
}

function current(): PendingReason | null {
  const ends = [...open.values()].filter(({ askedAt }) => askedAt === currentPlace).map(({ why }) => why)
  return ends.includes('unreachable') ? 'unreachable' : (ends[0] ?? null)
}
