import { useEffect } from 'react'
import { createLastingState, useLastingState } from '#window/reading'
import { comparableJson } from './feature-value'

interface Draft {
  value: unknown
  over: string
}

const drafts = createLastingState<Draft | null>(null)

/**
 * A draft over a saved value: what was picked or written, but is not saved yet. It is kept while the merchant is
 * elsewhere. Another saved value replaces it for good, even if an undo then restores the first one.
 */
export function useDraft<Value>(id: string, saved: Value) {
  const over = comparableJson(saved)
  const draft = useLastingState(drafts, id)
  const counts = (one: Draft | null) => one !== null && (one.over === over || comparableJson(one.value) === over)
  const current = (one: Draft | null) => (one && counts(one) ? (one.value as Value) : saved)
  useEffect(() => {
    if (draft && draft.over !== over) drafts.put(id, counts(draft) ? { ...draft, over } : null)
  })
  const write = (change: (now: Value) => Value) => drafts.put(id, (one) => ({ value: change(current(one)), over }))
  const forget = () => drafts.put(id, null)
  return [current(draft), write, forget] as const
}
