import { configure, getConfig } from '@testing-library/react'

/**
 * Test setup that advances `performance.now()` by a second before each `fireEvent`, since confirmations ignore clicks
 * right after opening. `element.click()` doesn't advance the clock.
 */
const { eventWrapper } = getConfig()
let advancedMs = 0
let clock: typeof performance.now | null = null

configure({
  eventWrapper(callback) {
    // Wrap the clock again if a test has replaced it.
    if (performance.now !== clock) {
      const now = performance.now.bind(performance)
      clock = () => now() + advancedMs
      performance.now = clock
    }
    advancedMs += 1_000
    return eventWrapper(callback)
  },
})
