import { useState } from 'react'

/**
 * What is picked or written over a saved value before it is saved itself. Another value that comes meanwhile takes its
 * place for good, also where an undo brings the first one back.
 */
export function useDraft<Value>(saved: Value): [Value, (change: (now: Value) => Value) => void] {
  const over = JSON.stringify(saved)
  const [draft, setDraft] = useState<{ value: Value; over: string } | null>(null)
  if (draft !== null && draft.over !== over) setDraft(null)
  const current = (one: typeof draft) => (one?.over === over ? one.value : saved)
  return [current(draft), (change) => setDraft((one) => ({ value: change(current(one)), over }))]
}
