import { FONT_WEIGHT_OPTIONS } from '#shared/designer/choices'
import { humanize } from '#shared/designer/labels'
import { truncateWithEllipsis } from '#shared/truncate-text'
import { getColourName } from './colour-words'
import { formatUrl } from './settings-in-words'

export interface ChangedSetting {
  /** Readable names of the groups around the setting and of the setting itself, joined with dots. */
  path: string
  oldValue: unknown
  newValue: unknown
}

/**
 * Describes the change of a setting, such as “hidden” or “bigger”; null when no word fits. `setting` is the last name
 * in its path.
 */
export function describeValueChange(
  setting: string,
  { path, oldValue, newValue }: ChangedSetting,
  property: string,
): string | null {
  if (/^visible$/i.test(setting)) return newValue ? 'shown' : 'hidden'
  if (path.startsWith('Style.')) return null
  // List items have their position as their name, such as “Items.2”.
  const isListItem = /\.\d+$/.test(path)
  const isInListItem = /\.\d+\./.test(path)
  if (isListItem && !oldValue) return 'one more'
  if (isListItem && !newValue) return 'one fewer'
  if (isListItem || isInListItem) return 'changed'
  if (newValue === null || newValue === undefined) return 'back to default'
  if (setting === 'Order') return 'new order'
  if (Array.isArray(newValue)) return describeList(setting, newValue)
  const weight = /weight$/i.test(setting) && FONT_WEIGHT_OPTIONS.find(([value]) => value === String(newValue))
  if (weight) return weight[1]
  switch (typeof newValue) {
    case 'boolean':
      return newValue ? 'on' : 'off'
    case 'number':
      return describeNumber(setting, oldValue, newValue)
    case 'string':
      return newValue === '' ? describeCleared(setting, oldValue) : describeText(setting, newValue, property)
    default:
      return null
  }
}

function describeList(setting: string, list: unknown[]): string | null {
  // Tap targets are already readable, such as the name of a product.
  const items = setting === 'Tap action' ? list : list.map((item) => (typeof item === 'string' ? humanize(item) : item))
  return items.every((item) => typeof item === 'string') ? shortenForHistory(items.join(', ')) : null
}

function describeText(setting: string, text: string, property: string): string | null {
  if (/^https?:/.test(text)) return LINK_SETTINGS.test(setting) ? shortenForHistory(formatUrl(text)) : 'new image'
  const colour = getColourName(text)
  if (colour) return colour
  const isFreeText = property === 'Words in the app' || FREE_TEXT_SETTINGS.test(setting)
  return isFreeText ? `“${shortenForHistory(text.replace(/[“”]/g, ''))}”` : shortenForHistory(text)
}

/** Describes the clearing of a setting: a text or picture is “removed”, and a colour is “back to default”. */
function describeCleared(setting: string, oldValue: unknown): string | null {
  if (getColourName(oldValue)) return 'back to default'
  return FREE_TEXT_SETTINGS.test(setting) || /^https?:/.test(String(oldValue)) ? 'removed' : null
}

const LINK_SETTINGS = /^(?:Links? to|Link|Url)$/

/** Shortens a text to fit on a line of the history. */
export const shortenForHistory = (text: string) => truncateWithEllipsis(text, 80)

/** Matches names of settings that contain free text, rather than one of several choices. */
const FREE_TEXT_SETTINGS = /(?:text|title|heading|label|body|hint|question|answer|name)$/i

/** Descriptions of a changed number, by setting: larger, smaller, or without an old number to compare with. */
const NUMBER_DESCRIPTIONS: [setting: RegExp, larger: string, smaller: string, other: string][] = [
  [/radius|corners/i, 'rounder', 'less rounded', 'new corners'],
  [/padding|gap|inset/i, 'more space', 'less space', 'new spacing'],
  [/size|scale|height|width|border/i, 'bigger', 'smaller', 'new size'],
]

function describeNumber(setting: string, oldValue: unknown, newValue: number): string {
  if (/^Border/.test(setting) && (!oldValue || !newValue)) return newValue > 0 ? 'on' : 'off'
  const [, larger, smaller, other] = NUMBER_DESCRIPTIONS.find(([pattern]) => pattern.test(setting)) ?? []
  if (!larger || !smaller || !other) return String(newValue)
  if (typeof oldValue !== 'number') return other
  return newValue > oldValue ? larger : smaller
}
