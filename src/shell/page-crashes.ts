import type { Session } from './devtools'

/** A page that crashes again this soon may crash at every start. It then shows a message instead of the application. */
const REPEATED_CRASH_MS = 60_000

/** Reloads the window's page after a crash. */
export function createCrashWatch(address: string, onCrash: () => void) {
  let crashedAt = Number.NEGATIVE_INFINITY
  let keepsCrashing = false
  return {
    watch(page: Session): void {
      page.on('Inspector.targetCrashed', () => {
        keepsCrashing = performance.now() - crashedAt < REPEATED_CRASH_MS
        crashedAt = performance.now()
        onCrash()
        // Otherwise the browser's own crash page would stay. A page that keeps crashing is reloaded after a pause.
        setTimeout(() => page.send('Page.navigate', { url: address }).catch(() => {}), keepsCrashing ? 1_000 : 0)
      })
    },
    /** Whether the page keeps crashing. Only the next page load learns of it: after that the merchant can try again. */
    tellOnce(): boolean {
      const told = keepsCrashing
      keepsCrashing = false
      return told
    },
  }
}
