import { type Dispatch, type SetStateAction, useEffect, useState } from 'react'
import { createLastingState, useLastingState } from '#window/reading'
import { comparableJson } from './feature-value'

/** What was picked or written over a saved value, but is not saved yet. */
type Draft = { value: unknown; over: string } | null

const drafts = createLastingState<Draft>(null)

/** A draft of what is picked. It ends with the form, which then shows again what is saved. */
export const useDraft = <Value>(saved: Value) => useDraftIn(useState<Draft>(null), saved)

/** A draft of what is written. It is kept while the merchant is elsewhere. */
export function useLastingDraft<Value>(id: string, saved: Value) {
  return useDraftIn([useLastingState(drafts, id), (next) => drafts.put(id, next)], saved)
}

/** Another saved value replaces a draft for good, even if an undo then restores the first one. */
function useDraftIn<Value>([draft, put]: [Draft, Dispatch<SetStateAction<Draft>>], saved: Value) {
  const over = comparableJson(saved)
  const counts = (one: Draft) => one !== null && (one.over === over || comparableJson(one.value) === over)
  const current = (one: Draft) => (one && counts(one) ? (one.value as Value) : saved)
  useEffect(() => {
    if (draft && draft.over !== over) put(counts(draft) ? { ...draft, over } : null)
  })
  const write = (change: (now: Value) => Value) => put((one) => ({ value: change(current(one)), over }))
  const forget = () => put(null)
  return [current(draft), write, forget] as const
}
