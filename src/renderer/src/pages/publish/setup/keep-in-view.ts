const MAX_LOADING_MS = 5_000

/**
 * Scrolls an element into view, and keeps it there while the content above it is loading, until the merchant scrolls,
 * clicks or presses a key. Returns a function that stops the scrolling early.
 */
export function keepInView(element: HTMLElement): () => void {
  const controller = new AbortController()
  const stop = () => controller.abort()
  const observer = new ResizeObserver(() => element.scrollIntoView({ block: 'start' }))
  for (let ancestor = element.parentElement; ancestor; ancestor = ancestor.parentElement) observer.observe(ancestor)
  for (const eventType of ['wheel', 'pointerdown', 'keydown']) {
    addEventListener(eventType, stop, { signal: controller.signal, capture: true, passive: true })
  }
  const timer = setTimeout(stop, MAX_LOADING_MS)
  controller.signal.addEventListener('abort', () => {
    clearTimeout(timer)
    observer.disconnect()
  })
  return stop
}
