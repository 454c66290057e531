import { vi } from 'vitest'
import { PATIENCE_MS } from './view'

/** Waits until a check passes. */
export const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: PATIENCE_MS, interval: 50 })
