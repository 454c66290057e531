import { useState } from 'react'

/**
 * What a page shows of something that is read again and again: an answer with gaps takes nothing away, and no form closes
 * for it. `keep` joins a new answer, null when there was none, with what was shown before. After a change, call `outdate`:
 * `keep` hears of it with the next answer, since what that lacks may have changed too.
 */
export function useKept<Value>(
  value: Value | null,
  keep: (value: Value | null, before: Value, isOutdated: boolean) => Value,
) {
  const [state, setState] = useState({ read: value, kept: value, isOutdated: false })
  const { read, kept, isOutdated } = state
  if (value !== read) {
    setState({ read: value, kept: kept === null ? value : keep(value, kept, isOutdated), isOutdated: false })
  }
  return { kept, outdate: () => setState((current) => ({ ...current, isOutdated: true })) }
}
