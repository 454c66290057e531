import { LANGUAGES, type LanguageCode } from '#shared/languages'
import { straightApostrophes } from './apostrophes'

/** Evens out spelling: curly apostrophes, the nukta of Hindi, and the diacritics of Arabic. */
export function normalizeSpelling(text: string): string {
  return straightApostrophes(text)
    .normalize('NFC')
    .replace(/[\u064b-\u0652\u0640\u093c]/g, '')
    .replace(/[أإآ]/g, 'ا')
}

/** Patterns for the words of each language, separated by "|". English often has patterns of its own elsewhere. */
type Words = Readonly<Record<Exclude<LanguageCode, 'en'>, string> & { en?: string }>

/** Matches these words in any language. Only whole words match, except in languages without spaces. */
export function wordPattern(words: Words): RegExp {
  const patterns = LANGUAGES.flatMap((language) => {
    const own = words[language.code]
    if (own === undefined || 'unbroken' in language) return own ?? []
    return `(?<![\\p{L}\\p{M}\\p{N}_])(?:${normalizeSpelling(own)})(?![\\p{L}\\p{M}\\p{N}_])`
  })
  return new RegExp(patterns.join('|'), 'iu')
}
