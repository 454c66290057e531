import type { HistoryEntry } from '#shared/theme'
import { isolated, message, t } from '../../../i18n/translate'

const DAY_MINUTES = 1_440

/** What an entry is called in the list and in the note about going back. */
export function lineOf({ changes, summary }: HistoryEntry): string {
  return tellChange(changes[0]?.description || summary?.replace(/^updated:\s*/i, '') || '') || t('Design changes')
}

/** A change as the service tells it, in English, from names and words that the window has in its own language. */
export function tellChange(line: string): string {
  for (const { key } of [message('Undone · {change}'), message('Reverted to before “{change}”')]) {
    const [before = '', after = ''] = key.split('{change}')
    if (line.startsWith(before) && line.endsWith(after)) {
      return t(key, { change: tellChange(line.slice(before.length, line.length - after.length)) })
    }
  }
  const [, place, change] = /^((?:“[^”]*”|‘[^’]*’|[^:“‘])+): (.+)$/.exec(line) ?? []
  if (!place || !change) return line
  const namedIn = (names: string, between: string) => names.split(between).map(named).join(between)
  // Two sections have changed places.
  return t('{place}: {change}', { place: namedIn(place, ' › '), change: namedIn(change, ' ↔ ') })
}

/** What stands in quotes are the merchant's own words. */
const named = (name: string) => isolated(/^[“‘]/.test(name) ? name : t(name))

/** The same within quotes, where its own are single ones. */
export const quotedLineOf = (entry: HistoryEntry): string => lineOf(entry).replace(/[“"]([^“”"]*)[”"]/g, '‘$1’')

/** Going back is a change too; there is no going back behind it from its own row. */
export function isRevert({ changes }: HistoryEntry): boolean {
  return changes.some(({ description }) => description.includes('Reverted'))
}

/** When an entry was saved, as short as today allows. */
export function savedWhen(iso: string, language: string, now = new Date()): string {
  const savedAt = new Date(iso)
  const seconds = Math.floor((now.getTime() - savedAt.getTime()) / 1000)
  // Half a minute is not yet a whole one.
  const minutes = Math.ceil((seconds - 30) / 60)
  if (minutes < 1) return t('just now')
  if (minutes < 60) return t('{mins} min ago', { mins: minutes })
  const time = { hour: 'numeric', minute: '2-digit' } as const
  const isToday = minutes < DAY_MINUTES && savedAt.getDate() === now.getDate()
  return isToday
    ? savedAt.toLocaleTimeString(language, time)
    : savedAt.toLocaleString(language, { day: 'numeric', month: 'short', ...time })
}
