import { useState } from 'react'

/**
 * What a page shows of something that is read again and again: an answer with gaps takes nothing away, and no form closes
 * for it. `keep` joins a new answer, null when there was none, with what was shown before. After a change, call `outdate`:
 * `keep` hears of it, since what an answer lacks may have changed too.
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
  function outdate() {
    // The last answer may have been one with gaps already, and the next may be the same.
    setState((now) => ({ ...now, kept: now.kept && keep(now.read, now.kept, true), isOutdated: true }))
  }
  return { kept, outdate }
}
