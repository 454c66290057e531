const MIN_OFFER_SHARE = 0.6

/** Whether a message contains this quote, whatever its case and punctuation. */
export function isQuote(quote: string, message: string): boolean {
  const quoted = onlyWords(quote)
  return quoted !== '' && onlyWords(message).includes(quoted)
}

/** Whether most words of an offer are in the merchant's messages: nobody else may make one. */
export function isOfferFromMerchant(offer: string, messages: readonly string[]): boolean {
  const said = new Set(messages.flatMap(wordsIn))
  const offered = wordsIn(offer)
  const known = offered.filter((word) => said.has(word))
  return offered.length > 0 && known.length / offered.length >= MIN_OFFER_SHARE
}

/** Lower case, with a single space for everything but letters, digits and "%". */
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

/** Japanese and Chinese have no spaces between words, so each pair of neighbouring characters counts as one. */
const UNBROKEN = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u
const pairsIn = (word: string): string[] => [...word].map((letter, at, letters) => letter + (letters[at + 1] ?? ''))
