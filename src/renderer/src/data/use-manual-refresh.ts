import { useState } from 'react'
import type { QueryState } from './cached-query'

/**
 * State for a refresh button. Errors are only shown after the merchant has pressed the button; if an automatic reload
 * fails, the last value stays without a message.
 */
export function useManualRefresh(query: QueryState<unknown>, refresh: () => Promise<unknown>) {
  const [state, setState] = useState<'idle' | 'loading' | 'loaded'>('idle')
  // After a successful refresh, later errors come from automatic reloads and are not shown.
  if (state === 'loaded' && query.error === null) setState('idle')

  async function reload() {
    setState('loading')
    await refresh()
    setState('loaded')
  }
  return { isReloading: state === 'loading', error: state === 'loaded' ? query.error : null, reload }
}
