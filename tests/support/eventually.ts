import { vi } from 'vitest'

/** Long enough that only a check that never passes times out, even on a busy computer. */
const TIMEOUT_MS = 100_000

/** Repeats a check until it passes. */
export const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: TIMEOUT_MS, interval: 50 })
