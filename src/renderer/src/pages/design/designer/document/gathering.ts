import { type FieldEdit, groupKey, joined, withoutBefore } from './edits'

const TYPING_PAUSE_MS = 500

/** Edits that follow one another closely, such as the letters of a word, become one change: `onPause` gets it. */
export function createGathering(onPause: (edit: FieldEdit) => void) {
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
    /** True for the first edit of a group. */
    add(edit: FieldEdit): boolean {
      const key = groupKey(edit)
      const before = groups.get(key)
      clearTimeout(before?.timer)
      const timer = setTimeout(end, TYPING_PAUSE_MS, key)
      groups.set(key, { edit: before ? joined(before.edit, edit) : edit, timer })
      return !before
    },
    endAll(): void {
      for (const key of [...groups.keys()]) end(key)
    },
    /** Nobody can tell any more how the lists were that these edits change. */
    doubtLists(): void {
      for (const group of groups.values()) group.edit = withoutBefore(group.edit)
    },
  }
}
