import { t } from '#i18n/translate'
import { isNonEmptyString, isRecord } from '#shared/records'
import type { TabId } from '#shared/tabs'

/** A message from the service about a build, an update, a store upload or the account. */
export interface NotificationRecord {
  id: string
  type: string
  title: string
  message: string
  isRead: boolean
  /** ISO time. */
  createdAt: string
  appId?: string
  buildId?: string
  otaUpdateId?: string
}

type NotificationTone = 'good' | 'bad' | 'neutral'

/** Maximum number of notifications in the list. */
const MAX_KEPT = 50

/** Notification types without a toast, since the chat announces them. */
const ANNOUNCED_ELSEWHERE: ReadonlySet<string> = new Set([
  'OTA_PUBLISHED',
  'OTA_FAILED',
  'SUBMISSION_SUCCESS',
  'SUBMISSION_FAILED',
])

/** Parses an entry of a service response; null if it is not a notification. */
export function readNotification(entry: unknown): NotificationRecord | null {
  if (!isRecord(entry) || typeof entry.id !== 'string' || typeof entry.title !== 'string') return null
  const { id, title, appId, buildId, otaUpdateId } = entry
  return {
    id,
    type: String(entry.type ?? ''),
    title,
    message: typeof entry.message === 'string' ? entry.message : '',
    isRead: entry.isRead === true,
    createdAt: typeof entry.createdAt === 'string' ? entry.createdAt : new Date().toISOString(),
    ...(isNonEmptyString(appId) && { appId }),
    ...(isNonEmptyString(buildId) && { buildId }),
    ...(isNonEmptyString(otaUpdateId) && { otaUpdateId }),
  }
}

/** Merges two lists, newest first. Of duplicates, the incoming copy is kept. */
export function mergeNotifications(
  current: readonly NotificationRecord[],
  incoming: readonly NotificationRecord[],
): NotificationRecord[] {
  const recordsById = new Map<string, NotificationRecord>()
  for (const record of [...incoming, ...current]) if (!recordsById.has(record.id)) recordsById.set(record.id, record)
  return [...recordsById.values()].sort((a, b) => createdMs(b) - createdMs(a)).slice(0, MAX_KEPT)
}

/**
 * Whether to show a notification as a toast. It must be unread, created since the window opened (`startedAt`), and not
 * announced in the chat.
 */
export function toastable({ isRead, createdAt, type }: NotificationRecord, startedAt: number): boolean {
  return !isRead && Date.parse(createdAt) >= startedAt && !ANNOUNCED_ELSEWHERE.has(type)
}

/** Returns the tab that a notification opens; null if it opens none. */
export function destinationOf({ type, otaUpdateId, buildId }: NotificationRecord): NotificationTargetTab | null {
  if (type.startsWith('OTA_') || otaUpdateId) return 'updates'
  if (type.startsWith('SUBMISSION_') || type === 'PLAY_RECONNECT_REQUIRED') return 'deploy'
  return type.startsWith('BUILD_') || buildId ? 'builds' : null
}

export type NotificationTargetTab = Extract<TabId, 'updates' | 'deploy' | 'builds'>

export function tone(type: string): NotificationTone {
  if (/FAILED|PAST_DUE|RECONNECT/.test(type)) return 'bad'
  return /SUCCESS|PUBLISHED|RESUMED|CREATED/.test(type) ? 'good' : 'neutral'
}

/** Formats how long ago a notification was created, such as "2 days ago". Returns "" for an invalid time. */
export function ago(createdAt: string): string {
  const seconds = Math.max(0, Math.round((Date.now() - Date.parse(createdAt)) / 1000))
  if (Number.isNaN(seconds)) return ''
  if (seconds < 60) return t('just now')
  const minutes = Math.round(seconds / 60)
  if (minutes < 60) return t('{m} min ago', { m: minutes })
  const hours = Math.round(minutes / 60)
  if (hours < 24) return hours === 1 ? t('1 hour ago') : t('{h} hours ago', { h: hours })
  const days = Math.round(hours / 24)
  return days === 1 ? t('yesterday') : t('{d} days ago', { d: days })
}

/** Returns the creation time in milliseconds. An invalid time is 0, which sorts last. */
function createdMs({ createdAt }: NotificationRecord): number {
  return Date.parse(createdAt) || 0
}
