import { vi } from 'vitest'

/** Ends only what waits in vain, on a busy computer too. */
const PATIENCE_MS = 100_000

/** Waits until a check passes. */
export const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: PATIENCE_MS, interval: 50 })
