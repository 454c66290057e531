import { t } from '#i18n/translate'
import type { HistoryEntry } from '#shared/theme'
import { getDateLocale } from '../../../times'

const DAY_MINUTES = 1_440

/** Returns the title of a history entry: its first change, otherwise its summary. */
export function getHistoryEntryTitle({ changes = [], summary }: HistoryEntry): string {
  return changes[0]?.description || summary?.replace(/^updated:\s*/i, '') || t('Design changes')
}

/** Whether the entry is itself a revert. Such an entry has no "Go back" button. */
export function isRevert({ changes = [] }: HistoryEntry): boolean {
  return changes.some(({ description }) => description.includes('Reverted'))
}

/** Formats when an entry was saved: "5 min ago" within the hour, the time for today, otherwise the date and time. */
export function when(iso: string, language: string, now = new Date()): string {
  const savedAt = new Date(iso)
  const seconds = Math.floor((now.getTime() - savedAt.getTime()) / 1000)
  if (seconds <= 30) return t('just now')
  const minutes = Math.round(seconds / 60)
  if (minutes < 60) return t('{mins} min ago', { mins: minutes })
  const locale = getDateLocale(language)
  const timeFormat = { hour: 'numeric', minute: '2-digit' } as const
  const isToday = minutes < DAY_MINUTES && savedAt.getDate() === now.getDate()
  return isToday
    ? savedAt.toLocaleTimeString(locale, timeFormat)
    : savedAt.toLocaleString(locale, { day: 'numeric', month: 'short', ...timeFormat })
}
