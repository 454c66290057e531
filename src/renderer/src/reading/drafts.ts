import { createLastingState, useLastingState } from './lasting-state'

/** Creates a hook like `useState` for unsaved input. It keeps one draft per id, even while unmounted. */
export function createDrafts<Draft>(empty: Draft) {
  const drafts = createLastingState(empty)

  return function useDraft(id: string) {
    const draft = useLastingState(drafts, id)
    const setDraft = (change: Draft | ((now: Draft) => Draft)) => drafts.put(id, change)
    return [draft, setDraft] as const
  }
}
