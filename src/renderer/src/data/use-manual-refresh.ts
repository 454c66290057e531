import { useState } from 'react'
import type { QueryState } from './cached-query'

/**
 * State for a refresh button. Errors are only shown after the merchant has pressed the button; if an automatic reload
 * fails, the last value stays without a message.
 */
export function useManualRefresh(query: QueryState<unknown>, refresh: () => Promise<unknown>) {
  const [state, setState] = useState<'idle' | 'loading' | 'showing error'>('idle')
  // The refresh succeeded, so there is no error to show. Later errors come from automatic reloads.
  if (state === 'showing error' && query.error === null) setState('idle')

  async function reload() {
    setState('loading')
    await refresh()
    setState('showing error')
  }
  return { isReloading: state === 'loading', error: state === 'showing error' ? query.error : null, reload }
}
