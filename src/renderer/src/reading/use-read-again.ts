import { useState } from 'react'
import type { Known } from './reading'

/**
 * For a button that reads something again: only a look that the merchant asked for says that it failed. Those that the
 * page takes by itself leave the last good answer as it is, without a word.
 */
export function useReadAgain(known: Known<unknown>, refresh: () => Promise<unknown>) {
  const [state, setState] = useState<'unasked' | 'reading' | 'read'>('unasked')
  // It went well: what fails from now on was not asked for.
  if (state === 'read' && known.error === null) setState('unasked')

  async function readAgain() {
    setState('reading')
    await refresh()
    setState('read')
  }
  return { isReading: state === 'reading', error: state === 'read' ? known.error : null, readAgain }
}
