const SNAPSHOT_KINDS = ['manual', 'auto-ai', 'auto-ota', 'auto-restore'] as const
export type SnapshotKind = (typeof SNAPSHOT_KINDS)[number]

export const RETENTION_DAYS = [7, 14, 30, 60, 90, 180] as const
export type RetentionDays = (typeof RETENTION_DAYS)[number]

export const MEDIA_KINDS = ['banner', 'poster', 'background', 'logo', 'other'] as const
export type MediaKind = (typeof MEDIA_KINDS)[number]

export const MEDIA_SOURCES = ['ai', 'upload'] as const
export type MediaSource = (typeof MEDIA_SOURCES)[number]

/** A copy of a store's whole design that the service keeps. */
export interface Snapshot {
  id: string
  name: string
  kind: SnapshotKind
  createdAt: string
  sizeBytes: number | null
  note: string | null
}

/** How the service cleans up old snapshots of a store by itself. */
export interface Retention {
  enabled: boolean
  days: RetentionDays
  includeManual: boolean
}

/** One picture of a store's media library. */
export interface MediaItem {
  id: string
  url: string
  name: string
  kind: MediaKind
  source: MediaSource
  width: number | null
  height: number | null
  bytes: number | null
  createdAt: string
}

export const DEFAULT_RETENTION: Retention = { enabled: true, days: 30, includeManual: false }

export const isSnapshotKind = oneOf(SNAPSHOT_KINDS)
export const isRetentionDays = oneOf(RETENTION_DAYS)
export const isMediaKind = oneOf(MEDIA_KINDS)
export const isMediaSource = oneOf(MEDIA_SOURCES)

/** Whether the automatic clean-up leaves a snapshot where it is. */
export function keepsBackup({ enabled, days, includeManual }: Retention, snapshot: Snapshot, now: number): boolean {
  if (!enabled || (snapshot.kind === 'manual' && !includeManual)) return true
  return Date.parse(snapshot.createdAt) > now - days * 24 * 60 * 60 * 1000
}

/** How many snapshots there are, and how much space those of a known size take. */
export function backupUsage(snapshots: readonly Snapshot[]): { count: number; bytes: number } {
  return {
    count: snapshots.length,
    bytes: snapshots.reduce((sum, { sizeBytes }) => sum + Math.max(0, sizeBytes ?? 0), 0),
  }
}

/** A file name for a download that every system takes, with the ending that its address has unless another is given. */
export function downloadFileName(name: string, url: string, type?: string): string {
  const path = URL.canParse(url) ? new URL(url).pathname : ''
  const ending = type ?? /\.([a-z0-9]{2,5})$/i.exec(path)?.[1]?.toLowerCase()
  const base =
    (name || 'image')
      .replace(/[\\/:*?"<>|\p{Cc}]+/gu, ' ')
      .replace(/\s+/g, ' ')
      .trim()
      .slice(0, 100) || 'image'
  return !ending || base.toLowerCase().endsWith(`.${ending}`) ? base : `${base}.${ending}`
}

function oneOf<T>(values: readonly T[]) {
  return (value: unknown): value is T => (values as readonly unknown[]).includes(value)
}
