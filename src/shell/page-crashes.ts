import type { Session } from './devtools'

/** A page that crashes again so soon may do so at each start: then it says so in place of the application. */
const CRASHES_APART_MS = 60_000

/** Loads the window's page anew whenever it crashed. */
export function createCrashWatch(address: string, onCrash: () => void) {
  let crashedAt = Number.NEGATIVE_INFINITY
  let keepsCrashing = false
  return {
    watch(page: Session): void {
      page.on('Inspector.targetCrashed', () => {
        keepsCrashing = performance.now() - crashedAt < CRASHES_APART_MS
        crashedAt = performance.now()
        onCrash()
        // The browser would go on showing its own page about the crash. One that crashes at each start gets a breath.
        setTimeout(() => page.send('Page.navigate', { url: address }).catch(() => {}), keepsCrashing ? 1_000 : 0)
      })
    },
    /** Whether the page keeps crashing. The next one to start is told, and none after it: the merchant may try again. */
    tellOnce(): boolean {
      const told = keepsCrashing
      keepsCrashing = false
      return told
    },
  }
}
