import { createLastingState, useLastingState } from './lasting-state'

/** Creates a `useState` for what the merchant types on a card. It keeps a draft per id, also while unmounted. */
export function createDrafts<Draft>(empty: Draft) {
  const drafts = createLastingState(empty)

  return function useDraft(id: string) {
    const draft = useLastingState(drafts, id)
    const setDraft = (change: Draft | ((now: Draft) => Draft)) => drafts.put(id, change)
    return [draft, setDraft] as const
  }
}
