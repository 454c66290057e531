import { useState } from 'react'
import type { QueryState } from './cached-query'

/**
 * State for a refresh button. Errors are only shown after the merchant has pressed the button; if an automatic reload
 * fails, the last value stays without a message.
 */
export function useManualRefresh(reading: QueryState<unknown>, refresh: () => Promise<unknown>) {
  const [state, setState] = useState<'unasked' | 'reading' | 'read'>('unasked')
  // The refresh succeeded, so later errors come from automatic reloads.
  if (state === 'read' && reading.error === null) setState('unasked')

  async function readAgain() {
    setState('reading')
    await refresh()
    setState('read')
  }
  return { isReading: state === 'reading', error: state === 'read' ? reading.error : null, readAgain }
}
