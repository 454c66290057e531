import { type FieldEdit, groupKey, mergeEdits } from './edits'

const TYPING_PAUSE_MS = 500

/** Debounces edits: merges those in quick succession, such as the letters of a word, into one change for `onPause`. */
export function createEditBuffer(onPause: (edit: FieldEdit) => void) {
  const groups = new Map<string, { edit: FieldEdit; timer: ReturnType<typeof setTimeout> }>()

  function end(key: string): void {
    const group = groups.get(key)
    if (!group) return
    clearTimeout(group.timer)
    groups.delete(key)
    onPause(group.edit)
  }

  return {
    edits: (): FieldEdit[] => [...groups.values()].map(({ edit }) => edit),
    add(edit: FieldEdit): void {
      const key = groupKey(edit)
      const pending = groups.get(key)
      clearTimeout(pending?.timer)
      const timer = setTimeout(end, TYPING_PAUSE_MS, key)
      groups.set(key, { edit: pending ? mergeEdits(pending.edit, edit) : edit, timer })
    },
    endAll(): void {
      for (const key of [...groups.keys()]) end(key)
    },
  }
}
