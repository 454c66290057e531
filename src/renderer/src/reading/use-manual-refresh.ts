import { useState } from 'react'
import type { ReadingState } from './reading'

/**
 * For a refresh button: shows an error only after the merchant has pressed it. When an automatic reload fails, the last
 * value stays without a message.
 */
export function useManualRefresh(known: ReadingState<unknown>, refresh: () => Promise<unknown>) {
  const [state, setState] = useState<'unasked' | 'reading' | 'read'>('unasked')
  // It worked: later errors come from automatic reloads.
  if (state === 'read' && known.error === null) setState('unasked')

  async function readAgain() {
    setState('reading')
    await refresh()
    setState('read')
  }
  return { isReading: state === 'reading', error: state === 'read' ? known.error : null, readAgain }
}
