import type { ChangeWord } from '#shared/change-words'
import { shortText } from '#shared/cut-text'
import { ALL_WEIGHTS } from '#shared/designer/choices'
import { settingName } from '#shared/setting-names'
import { colourInWords } from './colour-words'
import { addressInWords } from './settings-in-words'

export interface ChangedSetting {
  /** The names on the way to it, with dots between them. */
  path: string
  oldValue: unknown
  newValue: unknown
}

/** One of the words that the window knows in every language. */
export const word = (known: ChangeWord) => known

/** What became of a setting, which is named last in its path; null where no word tells it. */
export function whatOf(setting: string, { path, oldValue, newValue }: ChangedSetting, property: string): string | null {
  if (/^visible$/i.test(setting)) return word(newValue ? 'shown' : 'hidden')
  if (path.startsWith('Style.')) return null
  if (/\.\d+$/.test(path)) return word(!oldValue ? 'one more' : newValue ? 'changed' : 'one fewer')
  if (/\.\d+\./.test(path)) return word('changed')
  if (newValue === null || newValue === undefined) return word('back to normal')
  if (setting === 'Order') return word('new order')
  if (Array.isArray(newValue)) return listInWords(setting, newValue)
  const weight = /weight$/i.test(setting) && ALL_WEIGHTS.find(([value]) => value === String(newValue))
  if (weight) return weight[1]
  switch (typeof newValue) {
    case 'boolean':
      return word(newValue ? 'on' : 'off')
    case 'number':
      return numberInWords(setting, oldValue, newValue)
    case 'string':
      return newValue === '' ? emptiedInWords(setting, oldValue) : textInWords(setting, newValue, property)
    default:
      return null
  }
}

function listInWords(setting: string, list: unknown[]): string | null {
  // Where a tap leads is in words already.
  const told =
    setting === 'Tap action' ? list : list.map((item) => (typeof item === 'string' ? settingName(item) : item))
  return told.every((item) => typeof item === 'string') ? shownText(told.join(', ')) : null
}

function textInWords(setting: string, text: string, property: string): string | null {
  if (/^https?:/.test(text)) return LINK.test(setting) ? shownText(addressInWords(text)) : word('new picture')
  const colour = colourInWords(text)
  if (colour) return colour
  const isWritten = property === 'Words in the app' || WRITTEN.test(setting)
  return isWritten ? `“${shownText(text.replace(/[“”]/g, ''))}”` : shownText(text)
}

/** Words and pictures are gone then; a colour is that of the app again. */
function emptiedInWords(setting: string, before: unknown): string | null {
  if (colourInWords(before)) return word('back to normal')
  return WRITTEN.test(setting) || /^https?:/.test(String(before)) ? word('removed') : null
}

const LINK = /^(?:Link(?: value)?|Url)$/

/** As much of a text as a line of the history has room for. */
export const shownText = (text: string) => shortText(text, 80)

/** Settings that hold a merchant's words, not one of some choices. */
const WRITTEN = /(?:text|title|heading|label|body|hint|question|answer|name)$/i

/** What a larger and a smaller number mean, and one that can't be compared. */
const NUMBERS: [setting: RegExp, larger: ChangeWord, smaller: ChangeWord, other: ChangeWord][] = [
  [/radius/i, 'rounder', 'less round', 'new corners'],
  [/padding|gap|inset/i, 'more room', 'less room', 'new spacing'],
  [/size|scale|height|width|border/i, 'bigger', 'smaller', 'new size'],
]

function numberInWords(setting: string, before: unknown, now: number): string {
  if (/^Border/.test(setting) && (!before || !now)) return word(now > 0 ? 'on' : 'off')
  const [, larger, smaller, other] = NUMBERS.find(([pattern]) => pattern.test(setting)) ?? []
  if (!larger || !smaller || !other) return String(now)
  return typeof before !== 'number' ? other : now > before ? larger : smaller
}
