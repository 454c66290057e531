import type { Retention, RetentionDays, Snapshot, SnapshotKind } from '#shared/backups'
import type { Badge } from '../../controls'
import { type Message, message, t, tr, unmarked } from '../../i18n/translate'
import { formatDateTime } from '../../times'

export const KIND_LOOKS = {
  manual: { label: message('Manual'), tone: 'plain' },
  'auto-ai': { label: message('Before AI change'), tone: 'brand' },
  'auto-ota': { label: message('Before publish'), tone: 'ok' },
  'auto-restore': { label: message('Before restore'), tone: 'warn' },
} satisfies Record<SnapshotKind, { label: Message; tone: Parameters<typeof Badge>[0]['tone'] }>

/** Backups that are saved by themselves are named after their kind, in English. */
export function nameOf({ name, kind }: Snapshot): string {
  const { label } = KIND_LOOKS[kind]
  return name === label.key ? tr(label) : name
}

/** How long backups can be kept. */
export const PERIODS = {
  7: message('1 week'),
  14: message('2 weeks'),
  30: message('1 month'),
  60: message('2 months'),
  90: message('3 months'),
  180: message('6 months'),
} satisfies Record<RetentionDays, Message>

export function retentionSummary({ enabled, days, includeManual }: Retention): string {
  if (!enabled) return t('Nothing is deleted automatically. Backups stay until you delete them.')
  const period = tr(PERIODS[days])
  return includeManual
    ? t('Every backup older than {period} is deleted, including the ones you saved yourself.', { period })
    : t('Automatic backups older than {period} are deleted. Backups you saved yourself are kept.', { period })
}

export function defaultBackupName(now: Date, language: string): string {
  return unmarked(t('Backup {when}', { when: formatDateTime(now, language) }))
}
