import { useEffect, useState } from 'react'

/** Copies a text to the clipboard. `state` is then `copied` for `copiedMs`, or `refused` if the browser denies access. */
export function useCopyToClipboard(text: string, copiedMs: number) {
  const [state, setState] = useState<'ready' | 'copied' | 'refused'>('ready')
  useEffect(() => {
    if (state !== 'copied') return
    const timer = setTimeout(() => setState('ready'), copiedMs)
    return () => clearTimeout(timer)
  }, [state, copiedMs])

  /** Resolves to whether the text was copied. */
  async function copy(): Promise<boolean> {
    try {
      await navigator.clipboard.writeText(text)
      setState('copied')
      return true
    } catch {
      setState('refused')
      return false
    }
  }
  return { state, copy }
}
