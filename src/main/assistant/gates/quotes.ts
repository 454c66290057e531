const MIN_OFFER_SHARE = 0.6

/** Whether a message contains a quote, ignoring case and punctuation. */
export function isQuote(quote: string, message: string): boolean {
  const quoted = onlyWords(quote)
  return quoted !== '' && onlyWords(message).includes(quoted)
}

/** Whether most words of an offer come from the merchant's messages, since the assistant must not invent offers. */
export function isOfferFromMerchant(offer: string, messages: readonly string[]): boolean {
  const said = new Set(messages.flatMap(wordsIn))
  const offered = wordsIn(offer)
  const known = offered.filter((word) => said.has(word))
  return offered.length > 0 && known.length / offered.length >= MIN_OFFER_SHARE
}

/** Lower-cases the text, and replaces everything but letters, digits and "%" with single spaces. */
function onlyWords(text: string): string {
  return text
    .toLowerCase()
    .normalize('NFKC')
    .replace(/[^\p{L}\p{M}\p{N}%]+/gu, ' ')
    .trim()
}

export function wordsIn(text: string): string[] {
  return onlyWords(text)
    .split(' ')
    .flatMap((word) => (UNBROKEN.test(word) ? pairsIn(word) : [word]))
    .filter((word) => word.length >= 2)
}

/** Matches Japanese and Chinese, which have no spaces between words. Each pair of characters counts as a word. */
const UNBROKEN = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u
const pairsIn = (word: string): string[] => [...word].map((letter, at, letters) => letter + (letters[at + 1] ?? ''))
