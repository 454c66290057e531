import { configure, getConfig } from '@testing-library/react'

/**
 * For tests of the window: makes `performance.now()` jump by a second before each `fireEvent`, since questions ignore a
 * yes that comes too early. `element.click()` presses without that pause.
 */
const { eventWrapper } = getConfig()
let pausedMs = 0
let clock: typeof performance.now | null = null

configure({
  eventWrapper(press) {
    // A test may have replaced the clock.
    if (performance.now !== clock) {
      const now = performance.now.bind(performance)
      clock = () => now() + pausedMs
      performance.now = clock
    }
    pausedMs += 1_000
    return eventWrapper(press)
  },
})
