import type { DevToolsSession } from './devtools'

/**
 * If the page crashes again within this time, it may crash at every start. The page then shows a message instead of the
 * application.
 */
const REPEATED_CRASH_MS = 60_000

/** Reloads the window's page after a crash. */
export function createPageCrashHandler(url: string, onCrash: () => void) {
  let crashedAt = Number.NEGATIVE_INFINITY
  let keepsCrashing = false
  return {
    watch(page: DevToolsSession): void {
      page.on('Inspector.targetCrashed', () => {
        keepsCrashing = performance.now() - crashedAt < REPEATED_CRASH_MS
        crashedAt = performance.now()
        onCrash()
        // Replace the browser's own crash page. If the page keeps crashing, pause before loading it again.
        setTimeout(() => page.send('Page.navigate', { url }).catch(() => {}), keepsCrashing ? 1_000 : 0)
      })
    },
    /**
     * Call when the page loads. Returns whether the page must show its message about repeated crashes instead of the
     * application. The next call returns false, so that the application opens again when the merchant reloads the page.
     */
    consumeKeepsCrashing(): boolean {
      const result = keepsCrashing
      keepsCrashing = false
      return result
    },
  }
}
