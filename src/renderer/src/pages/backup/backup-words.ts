import { type Message, message, t, tr, withoutLayoutMarks } from '#i18n/translate'
import type { Retention, RetentionDays, Snapshot, SnapshotKind } from '#shared/backups'
import { shortText } from '#shared/cut-text'
import type { Badge } from '#window/controls'
import { formatDateTime } from '../../times'

export const KIND_LOOKS = {
  manual: { label: message('Manual'), tone: 'plain' },
  'auto-ai': { label: message('Before AI change'), tone: 'brand' },
  'auto-ota': { label: message('Before publish'), tone: 'ok' },
  'auto-restore': { label: message('Before restore'), tone: 'warn' },
} satisfies Record<SnapshotKind, { label: Message; tone: Parameters<typeof Badge>[0]['tone'] }>

/** The merchant's request is truncated to this length when it names a backup in a sentence, title or field. */
const MAX_REQUEST_LENGTH = 60

/**
 * Returns the display name of a backup. Automatic backups have the translated name of their kind. Backups from before
 * an AI change are numerous, so they are named after the merchant's request.
 */
export const backupName = (snapshot: Snapshot): string => nameWithRequest(snapshot, MAX_REQUEST_LENGTH)

/** Like `backupName`, but with the merchant's full request. */
export const fullBackupName = (snapshot: Snapshot): string => nameWithRequest(snapshot, Number.POSITIVE_INFINITY)

function nameWithRequest({ name, kind, note }: Snapshot, maxLength: number): string {
  const { label } = KIND_LOOKS[kind]
  if (name !== label.key) return name
  return kind === 'auto-ai' && note !== null ? t('Before: {wish}', { wish: shortText(tr(note), maxLength) }) : tr(label)
}

/** Returns the note of a backup; null if the backup's name already contains the note. */
export function separateNote(snapshot: Snapshot): string | null {
  const note = snapshot.note && tr(snapshot.note)
  return note && !fullBackupName(snapshot).includes(note) ? note : null
}

export const RETENTION_PERIODS = {
  7: message('1 week'),
  14: message('2 weeks'),
  30: message('1 month'),
  60: message('2 months'),
  90: message('3 months'),
  180: message('6 months'),
} satisfies Record<RetentionDays, Message>

export function retentionSummary({ enabled, days, includeManual }: Retention): string {
  if (!enabled) return t('Nothing is deleted automatically. Backups stay until you delete them.')
  const period = tr(RETENTION_PERIODS[days])
  return includeManual
    ? t('Every backup older than {period} is deleted, including the ones you saved yourself.', { period })
    : t('Automatic backups older than {period} are deleted. Backups you saved yourself are kept.', { period })
}

export function defaultBackupName(now: Date, language: string): string {
  return withoutLayoutMarks(t('Backup {when}', { when: formatDateTime(now, language) }))
}
