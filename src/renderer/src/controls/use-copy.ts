import { useEffect, useState } from 'react'

const COPIED_STATE_MS = 1_500

/** Copies a text to the clipboard. `state` is then `copied` for a moment, or `refused` if the browser denies access. */
export function useCopyToClipboard(text: string) {
  const [state, setState] = useState<'ready' | 'copied' | 'refused'>('ready')
  useEffect(() => {
    if (state !== 'copied') return
    const timer = setTimeout(() => setState('ready'), COPIED_STATE_MS)
    return () => clearTimeout(timer)
  }, [state])

  async function copy() {
    try {
      await navigator.clipboard.writeText(text)
      setState('copied')
    } catch {
      setState('refused')
    }
  }
  return { state, copy }
}
