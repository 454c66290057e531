/** Returns the English label of a field that is inferred from a section's data: "cardColor" becomes "Card colour". */
export function humanize(path: string): string {
  const name = path.split('.').at(-1) || path
  const words = separateWords(name, /[_-]+/g)
    .replace(/\bcolor\b/gi, 'colour')
    .replace(/\burl\b/gi, 'link')
    .replace(/\bcta\b/gi, 'button')
    .replace(/\bids?\b/gi, '')
  return toSentenceCase(words)
}

export const separateWords = (key: string, separators: RegExp): string =>
  key.replace(/([a-z\d])([A-Z])/g, '$1 $2').replace(separators, ' ')

export function toSentenceCase(words: string): string {
  const text = words.trim()
  return text.charAt(0).toUpperCase() + text.slice(1).toLowerCase()
}
