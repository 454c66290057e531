const LOADING_MS = 5_000

/**
 * Brings an element into view and keeps it there while what stands above it is still loading, until the merchant does
 * something. Gives back the way to stop it.
 */
export function keepInView(element: HTMLElement): () => void {
  const stopping = new AbortController()
  const stop = () => stopping.abort()
  const follower = new ResizeObserver(() => element.scrollIntoView({ block: 'start' }))
  for (let around = element.parentElement; around; around = around.parentElement) follower.observe(around)
  for (const act of ['wheel', 'pointerdown', 'keydown']) {
    addEventListener(act, stop, { signal: stopping.signal, capture: true, passive: true })
  }
  const timer = setTimeout(stop, LOADING_MS)
  stopping.signal.addEventListener('abort', () => {
    clearTimeout(timer)
    follower.disconnect()
  })
  return stop
}
