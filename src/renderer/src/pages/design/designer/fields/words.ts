/** Words of saved names that read better otherwise; an empty one is left out. */
const WORDS: readonly (readonly [name: RegExp, word: string])[] = [
  [/\bcolor\b/gi, 'colour'],
  [/\burl\b/gi, 'link'],
  [/\bcta\b/gi, 'button'],
  [/\bids?\b/gi, ''],
]

/** The name of a setting in words: "header.titleColor" reads "Title colour". */
export function humanize(key: string): string {
  const apart = lastPart(key)
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .replace(/[_-]+/g, ' ')
  const text = WORDS.reduce((words, [name, word]) => words.replace(name, word), apart).trim()
  return text.charAt(0).toUpperCase() + text.slice(1).toLowerCase()
}

/** What stands behind the last dot, or the whole key when that is nothing. */
export const lastPart = (key: string): string => key.split('.').at(-1) || key
