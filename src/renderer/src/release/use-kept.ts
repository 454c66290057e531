import { useState } from 'react'

/**
 * What a page shows of something that is read again and again: an answer with gaps takes nothing away, and no form closes
 * for it. `keep` joins a new answer with what was shown before. After a change, `outdate` says that the next answer counts
 * as it is: what it lacks may have changed too.
 */
export function useKept<Value>(value: Value | null, keep: (value: Value, before: Value) => Value) {
  const [state, setState] = useState({ read: value, kept: value, isOutdated: false })
  const { read, kept, isOutdated } = state
  if (value !== read) {
    const isWhole = isOutdated || kept === null
    setState({ read: value, kept: isWhole ? value : value === null ? kept : keep(value, kept), isOutdated: false })
  }
  return { kept, outdate: () => setState((current) => ({ ...current, isOutdated: true })) }
}
