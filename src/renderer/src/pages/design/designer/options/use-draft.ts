import { useEffect } from 'react'
import { createGlobalState, useGlobalState } from '#window/data'
import { toComparableJson } from './feature-value'

/** An unsaved value, and the JSON of the saved value that it replaces. */
type Draft = { value: unknown; savedJson: string } | null

const drafts = createGlobalState<Draft>(null)

/**
 * Like `useState`, for typed text: keeps the draft while the merchant is on another page, and falls back to the saved
 * value when that changes.
 */
export function useKeyedDraft<Value>(id: string, saved: Value) {
  const draft = useGlobalState(drafts, id)
  const savedJson = toComparableJson(saved)
  function getValue(state: Draft): Value {
    if (!state) return saved
    const isCurrent = state.savedJson === savedJson || toComparableJson(state.value) === savedJson
    return isCurrent ? (state.value as Value) : saved
  }
  // Store the saved value: the old draft must not return if an undo restores the previous saved value.
  useEffect(() => {
    if (draft && draft.savedJson !== savedJson) drafts.put(id, { value: getValue(draft), savedJson })
  })
  const updateDraft = (change: (current: Value) => Value) =>
    drafts.put(id, (state) => ({ value: change(getValue(state)), savedJson }))
  return [getValue(draft), updateDraft] as const
}
