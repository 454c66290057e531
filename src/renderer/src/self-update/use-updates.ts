import { useEffect, useState } from 'react'
import type { UpdaterSnapshot } from '#shared/app-state'

/** The update status last sent by the core; null until there is one. */
export function useUpdates(): UpdaterSnapshot | null {
  const [snapshot, setSnapshot] = useState<UpdaterSnapshot | null>(null)
  useEffect(() => {
    const stop = window.tessly.updates.onState(setSnapshot)
    // Keep a status that was pushed during the request, since it is newer than the response.
    void window.tessly.updates.state().then((response) => setSnapshot((pushed) => pushed ?? response))
    return stop
  }, [])
  return snapshot
}
