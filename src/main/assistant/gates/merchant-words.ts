import { straightApostrophes } from './apostrophes'

/** The text without what people write one way or another: apostrophes, the dots of Hindi, the marks of Arabic. */
export function asHeard(text: string): string {
  return straightApostrophes(text)
    .normalize('NFC')
    .replace(/[\u064b-\u0652\u0640\u093c]/g, '')
    .replace(/[أإآ]/g, 'ا')
}

/**
 * Finds words that a merchant may say. `words` stand alone, as in most languages; `unbroken` are found anywhere, for
 * Japanese and Chinese have no blanks. Each may hold several, divided by "|".
 */
export function spoken(words: readonly string[], unbroken: readonly string[] = []): RegExp {
  const alone = `(?<![\\p{L}\\p{M}\\p{N}_])(?:${asHeard(words.join('|'))})(?![\\p{L}\\p{M}\\p{N}_])`
  return new RegExp([alone, ...unbroken].join('|'), 'iu')
}
