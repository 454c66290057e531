import { configure, getConfig } from '@testing-library/react'

/**
 * For tests of the window's parts: whoever presses something with `fireEvent` has looked at the page for a second before,
 * since a question takes no yes at once. `element.click()` presses without a pause.
 */
const { eventWrapper } = getConfig()
let pausedMs = 0
let clock: typeof performance.now | null = null

configure({
  eventWrapper(press) {
    // A test may have put another clock there.
    if (performance.now !== clock) {
      const now = performance.now.bind(performance)
      clock = () => now() + pausedMs
      performance.now = clock
    }
    pausedMs += 1_000
    return eventWrapper(press)
  },
})
