import { useCallback } from 'react'
import { createGlobalState, useGlobalState } from './global-state'

/** Creates a hook like `useState` for unsaved input. It keeps one draft per id, even while unmounted. */
export function createDraftHook<Draft>(empty: Draft) {
  const drafts = createGlobalState(empty)

  return function useDraft(id: string) {
    const draft = useGlobalState(drafts, id)
    const setDraft = useCallback((change: Draft | ((current: Draft) => Draft)) => drafts.put(id, change), [id])
    return [draft, setDraft] as const
  }
}
