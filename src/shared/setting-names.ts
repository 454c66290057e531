import { own } from './records'

/** Names whose plain words say something else, here or elsewhere in the window. */
const OWN_NAMES: Readonly<Record<string, string>> = {
  iPhone: 'iPhone',
  gif: 'GIF',
  clear: 'See-through',
  lines: 'Number of lines',
  inset: 'Side margin',
  black: 'In black',
  white: 'In white',
  start: 'At the start',
  end: 'At the end',
  onPrimary: 'Text on buttons',
  muted: 'Muted text',
  cancelled: 'Order cancelled',
  poster: 'Still image',
  festive: 'Festive top bar',
}

/** Words of saved names that read better otherwise; an empty one is left out. */
const WORDS: readonly (readonly [name: RegExp, word: string])[] = [
  // As the window writes it everywhere.
  [/color/gi, 'colour'],
  [/behavior/gi, 'behaviour'],
  [/\bcenter\b/gi, 'centre'],
  [/\bur[il]\b/gi, 'link'],
  [/\bsrc\b/gi, 'picture'],
  [/\bcta\b/gi, 'button'],
  [/\borderby\b/gi, 'order by'],
  [/\bpricetag/gi, 'price tag'],
  [/\bms$/gi, '(ms)'],
  [/\bx$/gi, 'horizontal'],
  [/\by$/gi, 'vertical'],
  [/\bids?\b/gi, ''],
]

/**
 * What a merchant reads for a name that the design keeps, of a setting, a choice or a page: "minimizeOnScroll" is "Minimize
 * on scroll". It is English, and the key of its translations.
 */
export function settingName(key: string): string {
  const ownName = own(OWN_NAMES, key)
  if (ownName) return ownName
  // A typeface, or words already.
  if (key.includes(' ')) return key
  const apart = key.replace(/([a-z\d])([A-Z])/g, '$1 $2').replace(/[-_.]+/g, ' ')
  const words = WORDS.reduce((text, [name, word]) => text.replace(name, word), apart).trim() || apart.trim()
  return words.charAt(0).toUpperCase() + words.slice(1).toLowerCase()
}
