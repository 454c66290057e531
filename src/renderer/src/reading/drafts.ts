import { createLastingState, useLastingState } from './lasting-state'

/** What the merchant has begun to write on a card. Used as `useState` is, with the id of what it is written for. */
export function createDrafts<Draft>(empty: Draft) {
  const drafts = createLastingState(empty)

  return function useDraft(id: string) {
    const draft = useLastingState(drafts, id)
    const setDraft = (change: Draft | ((now: Draft) => Draft)) => drafts.put(id, change)
    return [draft, setDraft] as const
  }
}
