const LOADING_MS = 5_000

/**
 * Scrolls an element into view, and keeps it there while the content above it is loading, until the merchant scrolls,
 * clicks or presses a key. Returns a function that stops the scrolling early.
 */
export function keepInView(element: HTMLElement): () => void {
  const stopping = new AbortController()
  const stop = () => stopping.abort()
  const follower = new ResizeObserver(() => element.scrollIntoView({ block: 'start' }))
  for (let ancestor = element.parentElement; ancestor; ancestor = ancestor.parentElement) follower.observe(ancestor)
  for (const eventType of ['wheel', 'pointerdown', 'keydown']) {
    addEventListener(eventType, stop, { signal: stopping.signal, capture: true, passive: true })
  }
  const timer = setTimeout(stop, LOADING_MS)
  stopping.signal.addEventListener('abort', () => {
    clearTimeout(timer)
    follower.disconnect()
  })
  return stop
}
