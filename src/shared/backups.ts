import { createOneOfGuard, listOrEmpty, numberOr, recordOrEmpty } from './records'

const SNAPSHOT_KINDS = ['manual', 'auto-ai', 'auto-ota', 'auto-restore'] as const
export type SnapshotKind = (typeof SNAPSHOT_KINDS)[number]

export const RETENTION_DAYS = [7, 14, 30, 60, 90, 180] as const
export type RetentionDays = (typeof RETENTION_DAYS)[number]

/** A backup of a store's whole design, stored by the service. */
export interface Snapshot {
  id: string
  name: string
  kind: SnapshotKind
  createdAt: string
  sizeBytes: number | null
  note: string | null
}

/** Settings for the automatic deletion of a store's old snapshots. */
export interface Retention {
  enabled: boolean
  days: RetentionDays
  includeManual: boolean
}

export const DEFAULT_RETENTION: Retention = { enabled: true, days: 30, includeManual: false }

export const isSnapshotKind = createOneOfGuard(SNAPSHOT_KINDS)
export const isRetentionDays = createOneOfGuard(RETENTION_DAYS)

/** Counts the snapshots and adds up their sizes. An unknown size counts as 0, and anything but a list as empty. */
export function backupUsage(list: unknown): { count: number; bytes: number } {
  const sizes = listOrEmpty(list).map((snapshot) => recordOrEmpty(snapshot).sizeBytes)
  return { count: sizes.length, bytes: sizes.reduce<number>((sum, size) => sum + Math.max(0, numberOr(size, 0)), 0) }
}
