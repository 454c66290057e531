import { useSyncExternalStore } from 'react'
import { createListeners } from '../listeners'

/** By the card and what it is written for. */
const written = new Map<string, unknown>()
const listeners = createListeners()
let cards = 0

/**
 * What the merchant has begun to write on a card: it waits there while another page or store is open, or while they sign
 * in again because the service has ended their sign-in. Used as `useState` is, with the id of what it is written for.
 */
export function createDrafts<Draft>(empty: Draft) {
  cards += 1
  const card = cards

  return function useDraft(id: string) {
    const key = `${card} ${id}`
    const now = () => (written.get(key) as Draft | undefined) ?? empty
    const draft = useSyncExternalStore(listeners.listen, now)
    function setDraft(change: Draft | ((now: Draft) => Draft)): void {
      written.set(key, change instanceof Function ? change(now()) : change)
      listeners.tell()
    }
    return [draft, setDraft] as const
  }
}

/** To call when the merchant signs out. */
export function forgetDrafts(): void {
  written.clear()
  listeners.tell()
}
