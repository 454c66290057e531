import { useSyncExternalStore } from 'react'
import { createListeners } from '../listeners'
import { createReading } from './reading'

/**
 * What the merchant has begun to write on a card: it waits there while another page or store is open, and goes with the
 * sign-in. Used as `useState` is, with the id of what it is written for.
 */
export function createDrafts<Draft>(empty: Draft) {
  // It is put here and never read from anywhere.
  const drafts = createReading(async () => empty)
  const listeners = createListeners()

  return function useDraft(id: string) {
    // In a field, the cursor keeps its place only when each letter is there at once.
    const draft = useSyncExternalStore(listeners.listen, () => drafts.known(id) ?? empty)
    function setDraft(change: Draft | ((now: Draft) => Draft)): void {
      drafts.put(id, (known) => (change instanceof Function ? change(known ?? empty) : change))
      listeners.tell()
    }
    return [draft, setDraft] as const
  }
}
