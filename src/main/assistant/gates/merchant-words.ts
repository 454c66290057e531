import { LANGUAGES, type LanguageCode } from '#shared/languages'
import { straightenApostrophes } from './apostrophes'

/**
 * Normalises spelling variants, such as curly apostrophes, the nukta in Hindi and diacritics in Arabic. Also replaces
 * the Turkish letters İ and ı, which no case-insensitive comparison matches with i and I.
 */
export function normalizeSpelling(text: string): string {
  return straightenApostrophes(text)
    .normalize('NFC')
    .replace(/[\u064b-\u0652\u0640\u093c]/g, '')
    .replace(/[أإآ]/g, 'ا')
    .replace(/[İı]/g, 'i')
}

/**
 * Regular expressions by language, such as "quita|elimina". English is optional, since it often has its own patterns.
 */
type PatternByLanguage = Readonly<Record<Exclude<LanguageCode, 'en'>, string> & { en?: string }>

/** Returns a pattern that matches these words in any language: whole words only, except in languages without spaces. */
export function createWordPattern(patternByLanguage: PatternByLanguage): RegExp {
  const patterns: string[] = []
  for (const language of LANGUAGES) {
    const pattern = patternByLanguage[language.code]
    if (pattern === undefined) continue
    const words = normalizeSpelling(pattern)
    const wholeWords = `(?<![\\p{L}\\p{M}\\p{N}_])(?:${words})(?![\\p{L}\\p{M}\\p{N}_])`
    const hasNoSpaces = 'unbroken' in language
    patterns.push(hasNoSpaces ? words : wholeWords)
  }
  return new RegExp(patterns.join('|'), 'iu')
}
