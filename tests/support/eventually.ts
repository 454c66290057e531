import { vi } from 'vitest'

/** So long that only a check that never passes times out, even on a busy computer. */
const PATIENCE_MS = 100_000

/** Waits until a check passes. */
export const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: PATIENCE_MS, interval: 50 })
