import { isDeepStrictEqual } from 'node:util'
import type { StoreTheme } from '#shared/theme'

/** A lost request may still be processed within this time, but not later. */
const MAX_DELAY_MS = 60_000

/**
 * Designs that were sent twice because the connection broke, keyed by store. The first request may still arrive late,
 * and would overwrite newer saves.
 */
const repeatedSaves = new Map<string, { theme: StoreTheme; until: number }[]>()

const getPendingSaves = (storeId: string) =>
  (repeatedSaves.get(storeId) ?? []).filter(({ until }) => until > performance.now())

/** Call after a design was sent twice, since the first request may still arrive. */
export function recordRetriedSave(storeId: string, theme: StoreTheme): void {
  repeatedSaves.set(storeId, [...getPendingSaves(storeId), { theme, until: performance.now() + MAX_DELAY_MS }])
}

/**
 * Whether a late request may still overwrite `saved` with an earlier design. `saved` is null if the current design is
 * unknown.
 */
export function canBeOverwrittenByLateRequest(storeId: string, saved: StoreTheme | null): boolean {
  return getPendingSaves(storeId).some(({ theme }) => !isSameDesign(theme, saved))
}

/** Whether the service's current design, `current`, comes from a late request that has overwritten the last save. */
export function isOverwrittenByLateRequest(storeId: string, current: StoreTheme, saved: StoreTheme): boolean {
  return getPendingSaves(storeId).some(({ theme }) => isSameDesign(theme, current)) && !isSameDesign(current, saved)
}

/** Compares designs as they are sent: JSON leaves out undefined values. */
export const isSameDesign = (a: StoreTheme, b: StoreTheme | null): boolean =>
  isDeepStrictEqual(JSON.parse(JSON.stringify(a)), JSON.parse(JSON.stringify(b)))
