import { message, removeInvisibleCharacters, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { Retention, RetentionDays, SnapshotKind } from '#shared/backups'
import { getOwn } from '#shared/records'
import type { Badge } from '#window/controls'
import { formatDateTime } from '../../times'

export const BACKUP_KIND_LABELS = {
  manual: { label: message('Manual'), tone: 'plain' },
  'auto-ai': { label: message('Before AI change'), tone: 'brand' },
  'auto-ota': { label: message('Before publish'), tone: 'ok' },
  'auto-restore': { label: message('Before restore'), tone: 'warn' },
} satisfies Record<SnapshotKind, { label: TranslatableMessage; tone: Parameters<typeof Badge>[0]['tone'] }>

const RETENTION_PERIOD_LABELS = {
  7: message('1 week'),
  14: message('2 weeks'),
  30: message('1 month'),
  60: message('2 months'),
  90: message('3 months'),
  180: message('6 months'),
} satisfies Record<RetentionDays, TranslatableMessage>

/** Returns the name of a clean-up period. Other numbers of days count as the longest period. */
export function retentionLabel(days: number): string {
  return tr(getOwn(RETENTION_PERIOD_LABELS, String(days)) ?? RETENTION_PERIOD_LABELS[180])
}

export function retentionSummary({ enabled, days, includeManual }: Retention): string {
  if (!enabled) return t('Nothing is deleted automatically. Backups stay until you delete them.')
  const period = retentionLabel(days)
  return includeManual
    ? t('Every backup older than {period} is deleted, including the ones you saved yourself.', { period })
    : t('Automatic backups older than {period} are deleted. Backups you saved yourself are kept.', { period })
}

export function defaultBackupName(now: Date, language: string): string {
  return removeInvisibleCharacters(t('Backup {when}', { when: formatDateTime(now, language) }))
}
