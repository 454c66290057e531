import { useState } from 'react'

/**
 * What is picked or written over a saved value before it is saved itself. Another value that comes meanwhile takes its
 * place for good, also where an undo brings the first one back.
 */
export function useDraft<Value>(saved: Value): [Value, (change: (now: Value) => Value) => void] {
  const over = asSaved(saved)
  const [draft, setDraft] = useState<{ value: Value; over: string } | null>(null)
  const isSaved = draft !== null && asSaved(draft.value) === over
  if (draft !== null && draft.over !== over) setDraft(isSaved ? { ...draft, over } : null)
  const current = (one: typeof draft) => (one !== null && (one.over === over || isSaved) ? one.value : saved)
  return [current(draft), (change) => setDraft((one) => ({ value: change(current(one)), over }))]
}

/** The design keeps words without the blanks around them. Whoever goes on typing needs the last one. */
export const asSaved = (value: unknown): string =>
  JSON.stringify(value, (_, part) => (typeof part === 'string' ? part.trim() : part))
