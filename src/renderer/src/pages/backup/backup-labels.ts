import { message, removeInvisibleCharacters, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { Retention, RetentionDays, Snapshot, SnapshotKind } from '#shared/backups'
import { truncateWithEllipsis } from '#shared/truncate-text'
import type { Badge } from '#window/controls'
import { formatDateTime } from '../../times'

export const BACKUP_KIND_LABELS = {
  manual: { label: message('Manual'), tone: 'plain' },
  'auto-ai': { label: message('Before AI change'), tone: 'brand' },
  'auto-ota': { label: message('Before publish'), tone: 'ok' },
  'auto-restore': { label: message('Before restore'), tone: 'warn' },
} satisfies Record<SnapshotKind, { label: TranslatableMessage; tone: Parameters<typeof Badge>[0]['tone'] }>

/** Maximum length of the merchant's request within a backup's name, in characters. */
const MAX_REQUEST_LENGTH = 60

/**
 * Returns the display name of a backup. Automatic backups have the translated name of their kind. Backups from before
 * an AI change are numerous, so they are named after the merchant's request.
 */
export const getBackupName = (snapshot: Snapshot): string => formatBackupName(snapshot, MAX_REQUEST_LENGTH)

/** Like `getBackupName`, but with the merchant's full request. */
export const getFullBackupName = (snapshot: Snapshot): string => formatBackupName(snapshot, Number.POSITIVE_INFINITY)

function formatBackupName({ name, kind, note }: Snapshot, maxLength: number): string {
  const { label } = BACKUP_KIND_LABELS[kind]
  if (name !== label.key) return name
  return kind === 'auto-ai' && note !== null
    ? t('Before: {wish}', { wish: truncateWithEllipsis(tr(note), maxLength) })
    : tr(label)
}

/** Returns the note of a backup; null if the backup's name already contains the note. */
export function getBackupNote(snapshot: Snapshot): string | null {
  const note = snapshot.note && tr(snapshot.note)
  return note && !getFullBackupName(snapshot).includes(note) ? note : null
}

export const RETENTION_PERIOD_LABELS = {
  7: message('1 week'),
  14: message('2 weeks'),
  30: message('1 month'),
  60: message('2 months'),
  90: message('3 months'),
  180: message('6 months'),
} satisfies Record<RetentionDays, TranslatableMessage>

export function retentionSummary({ enabled, days, includeManual }: Retention): string {
  if (!enabled) return t('Nothing is deleted automatically. Backups stay until you delete them.')
  const period = tr(RETENTION_PERIOD_LABELS[days])
  return includeManual
    ? t('Every backup older than {period} is deleted, including the ones you saved yourself.', { period })
    : t('Automatic backups older than {period} are deleted. Backups you saved yourself are kept.', { period })
}

export function defaultBackupName(now: Date, language: string): string {
  return removeInvisibleCharacters(t('Backup {when}', { when: formatDateTime(now, language) }))
}
