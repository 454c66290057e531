import { vi } from 'vitest'

/** Waits until a check passes. A computer that runs all tests at once takes its time. */
export const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: 15_000, interval: 20 })
