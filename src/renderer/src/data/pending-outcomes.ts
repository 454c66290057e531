import { useSyncExternalStore } from 'react'
import { createListenerRegistry } from '../listeners'

/** Why the outcome of a change is still unknown: the service can't be reached, or is slow. */
type PendingReason = 'unreachable' | 'slow'

const pendingChanges = new Map<symbol, { reason: PendingReason; location: string }>()
const listeners = createListenerRegistry()

/** Identifies the open page and store, to show notices only where the change was made. */
let currentLocation = ''

/** Call when another page or store is opened, so that notices about changes made elsewhere don't appear there. */
export function setOutcomeNoticeLocation(next: string): void {
  currentLocation = next
  listeners.notify()
}

/** Tracks a change until its outcome is known. Call `note` while the outcome is uncertain, and `close` at the end. */
export function trackChangeOutcome() {
  const key = Symbol()
  const location = currentLocation
  let isClosed = false
  return {
    note(reason: PendingReason) {
      if (isClosed) return
      pendingChanges.set(key, { reason, location })
      listeners.notify()
    },
    close() {
      isClosed = true
      if (pendingChanges.delete(key)) listeners.notify()
    },
  }
}

/** Why the outcome of a change made on this page is still unknown; null if there is no such change. */
export function useUnconfirmedChangeReason(): PendingReason | null {
  return useSyncExternalStore(listeners.subscribe, getPendingReason)
}

function getPendingReason(): PendingReason | null {
  const reasons = [...pendingChanges.values()]
    .filter(({ location }) => location === currentLocation)
    .map(({ reason }) => reason)
  return reasons.includes('unreachable') ? 'unreachable' : (reasons[0] ?? null)
}
