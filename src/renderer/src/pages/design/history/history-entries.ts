import { isolateBidiText, message, t } from '#i18n/translate'
import type { HistoryEntry } from '#shared/theme'
import { getDateLocale } from '../../../times'

const DAY_MINUTES = 1_440

/** Returns the translated title of a history entry: its first change, otherwise its summary. */
export function getHistoryEntryTitle({ changes, summary }: HistoryEntry): string {
  return (
    translateChangeDescription(changes[0]?.description || summary?.replace(/^updated:\s*/i, '') || '') ||
    t('Design changes')
  )
}

const UNDONE_CHANGE = message('Undone · {change}')
/** Translates a change that the service describes in English, such as "Header › Logo: bigger". */
export function translateChangeDescription(description: string): string {
  const undoDescription = translateUndoDescription(description)
  if (undoDescription !== null) return undoDescription
  // Split at the first colon that is not in quotes: the merchant's own names may contain colons.
  const [, path, change] = /^((?:“[^”]*”|‘[^’]*’|[^:“‘])+): (.+)$/.exec(description) ?? []
  if (!path || !change) return description
  const translateNames = (names: string, separator: string) => names.split(separator).map(translateName).join(separator)
  // "↔" separates two sections that were swapped.
  return t('{place}: {change}', { place: translateNames(path, ' › '), change: translateNames(change, ' ↔ ') })
}

/**
 * Translates the description of an Undo or a revert, which contains that of another change: "Undone · Logo: bigger".
 * Returns null for any other change.
 */
function translateUndoDescription(description: string): string | null {
  for (const { key } of [UNDONE_CHANGE, message('Reverted to before “{change}”')]) {
    const [before = '', after = ''] = key.split('{change}')
    if (description.startsWith(before) && description.endsWith(after)) {
      const change = description.slice(before.length, description.length - after.length)
      return t(key, { change: translateChangeDescription(change) })
    }
  }
  return null
}

/** Translates a name, unless it is in quotes: quoted names were written by the merchant. */
const translateName = (name: string) => isolateBidiText(/^[“‘]/.test(name) ? name : t(name))

/** Whether the entry is itself a revert. Such an entry has no "Go back" button. */
export function isRevert({ changes }: HistoryEntry): boolean {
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
