import { normalizeSpelling } from './merchant-words'

const MIN_OFFER_SHARE = 0.6

/** Whether a message contains a quote, ignoring case and punctuation. */
export function isQuoteFrom(quote: string, message: string): boolean {
  const normalizedQuote = normalizeWords(quote)
  return normalizedQuote !== '' && normalizeWords(message).includes(normalizedQuote)
}

/** Whether most words of an offer come from the merchant's messages, since the assistant must not invent offers. */
export function isOfferFromMerchant(offer: string, messages: readonly string[]): boolean {
  const merchantWords = new Set(messages.flatMap(splitWords))
  const offerWords = splitWords(offer)
  const matching = offerWords.filter((word) => merchantWords.has(word))
  return offerWords.length > 0 && matching.length / offerWords.length >= MIN_OFFER_SHARE
}

/** Normalises spelling and case, and replaces everything but letters, digits and "%" with single spaces. */
function normalizeWords(text: string): string {
  return normalizeSpelling(text)
    .toLowerCase()
    .normalize('NFKC')
    .replace(/[^\p{L}\p{M}\p{N}%]+/gu, ' ')
    .trim()
}

export function splitWords(text: string): string[] {
  return normalizeWords(text)
    .split(' ')
    .flatMap((word) => (CHINESE_OR_JAPANESE.test(word) ? splitPairs(word) : [word]))
    .filter((word) => word.length >= 2)
}

/** Matches Japanese and Chinese, which have no spaces between words. Each pair of characters counts as a word. */
const CHINESE_OR_JAPANESE = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u
const splitPairs = (word: string): string[] =>
  [...word].map((letter, index, letters) => letter + (letters[index + 1] ?? ''))
