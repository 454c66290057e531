import { own } from './records'

/** Labels for settings whose generated label would be wrong, or has another meaning in the window. */
const LABELS_BY_NAME: Readonly<Record<string, string>> = {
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

/** Words that are replaced in generated labels. An empty replacement removes the word. */
const WORD_REPLACEMENTS: readonly (readonly [name: RegExp, word: string])[] = [
  // British spelling, as everywhere in the window.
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
 * Returns the label of a setting, an option or a page, generated from its key in the design: "minimizeOnScroll" becomes
 * "Minimize on scroll". The label is in English, and is also its translation key.
 */
export function settingLabel(key: string): string {
  const ownName = own(LABELS_BY_NAME, key)
  if (ownName) return ownName
  // Keep a key with spaces: it is the name of a font, or already a label.
  if (key.includes(' ')) return key
  const apart = key.replace(/([a-z\d])([A-Z])/g, '$1 $2').replace(/[-_.]+/g, ' ')
  const words = WORD_REPLACEMENTS.reduce((text, [name, word]) => text.replace(name, word), apart).trim() || apart.trim()
  return words.charAt(0).toUpperCase() + words.slice(1).toLowerCase()
}
