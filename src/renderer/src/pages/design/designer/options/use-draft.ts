import { type Dispatch, type SetStateAction, useEffect, useState } from 'react'
import { createLastingState, useLastingState } from '#window/reading'
import { comparableJson } from './feature-value'

/** An unsaved value, and the saved value (`over`) that it replaces. */
type Draft = { value: unknown; over: string } | null

const drafts = createLastingState<Draft>(null)

/** Like `useState`, for an unsaved choice: falls back to the saved value when that changes or the form is closed. */
export const useDraft = <Value>(saved: Value) => useDraftIn(useState<Draft>(null), saved)

/** Like `useDraft`, for typed text, which is kept while the merchant is on another page. */
export function useLastingDraft<Value>(id: string, saved: Value) {
  return useDraftIn([useLastingState(drafts, id), (next) => drafts.put(id, next)], saved)
}

/**
 * Returns the draft, or the saved value without one. A new saved value discards the draft for good, even if an undo
 * restores the previous value.
 */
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
