import { type Dispatch, type SetStateAction, useEffect, useState } from 'react'
import { createGlobalState, useGlobalState } from '#window/data'
import { toComparableJson } from './feature-value'

/** An unsaved value, and the JSON of the saved value that it replaces. */
type Draft = { value: unknown; savedJson: string } | null

const drafts = createGlobalState<Draft>(null)

/** Like `useState`, for an unsaved choice: falls back to the saved value when that changes or the form is closed. */
export const useDraft = <Value>(saved: Value) => useDraftIn(useState<Draft>(null), saved)

/**
 * Like `useDraft`, but keeps the draft while the merchant is on another page, for typed text. `rebase` adapts the draft
 * to a new saved value.
 */
export function useKeyedDraft<Value>(id: string, saved: Value, rebase?: (draft: Value) => Value) {
  return useDraftIn([useGlobalState(drafts, id), (next) => drafts.put(id, next)], saved, rebase)
}

/**
 * Returns the draft, or the saved value if there is no draft, and a function to change the draft. When the saved value
 * changes, `rebase` returns the updated draft; by default, the draft is discarded.
 */
function useDraftIn<Value>(
  [draft, setDraft]: [Draft, Dispatch<SetStateAction<Draft>>],
  saved: Value,
  rebase: (draft: Value) => Value = () => saved,
) {
  const savedJson = toComparableJson(saved)
  function getValue(state: Draft): Value {
    if (!state) return saved
    const value = state.value as Value
    const isSavedUnchanged = state.savedJson === savedJson
    const isDraftSaved = toComparableJson(value) === savedJson
    return isSavedUnchanged || isDraftSaved ? value : rebase(value)
  }
  // Store the updated draft: the old one must not return if an undo restores the previous saved value.
  useEffect(() => {
    if (draft && draft.savedJson !== savedJson) setDraft({ value: getValue(draft), savedJson })
  })
  /**
   * Changes the draft. If only a part of the draft is being saved, pass that part as `savedNext`, so that the new saved
   * value doesn't discard the rest.
   */
  const updateDraft = (change: (current: Value) => Value, savedNext = saved) =>
    setDraft((state) => ({ value: change(getValue(state)), savedJson: toComparableJson(savedNext) }))
  return [getValue(draft), updateDraft] as const
}
