import { useEffect } from 'react'
import { createLastingState, useLastingState } from '../../../../reading'
import { asSaved } from './feature-value'

interface Draft {
  value: unknown
  over: string
}

const drafts = createLastingState<Draft | null>(null)

/**
 * What is picked or written over a saved value before it is saved itself. It waits while the merchant looks elsewhere.
 * Another value that comes meanwhile takes its place for good, also where an undo brings the first one back.
 */
export function useDraft<Value>(id: string, saved: Value) {
  const over = asSaved(saved)
  const draft = useLastingState(drafts, id)
  const counts = (one: Draft | null) => one !== null && (one.over === over || asSaved(one.value) === over)
  const current = (one: Draft | null) => (one && counts(one) ? (one.value as Value) : saved)
  useEffect(() => {
    if (draft && draft.over !== over) drafts.put(id, counts(draft) ? { ...draft, over } : null)
  })
  const write = (change: (now: Value) => Value) => drafts.put(id, (one) => ({ value: change(current(one)), over }))
  const forget = () => drafts.put(id, null)
  return [current(draft), write, forget] as const
}
