import { useEffect, useState } from 'react'
import type { UpdaterSnapshot } from '#shared/app-state'

/** Where updating stands, as the core last told it; null until it has. */
export function useUpdates(): UpdaterSnapshot | null {
  const [snapshot, setSnapshot] = useState<UpdaterSnapshot | null>(null)
  useEffect(() => {
    const stop = window.tessly.updates.onState(setSnapshot)
    // What was pushed while the answer was on its way is newer than the answer.
    void window.tessly.updates.state().then((answer) => setSnapshot((pushed) => pushed ?? answer))
    return stop
  }, [])
  return snapshot
}
