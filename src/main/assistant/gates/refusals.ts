/** What the gates told the assistant in place of a tool's answer. It goes by that; the merchant reads a line of ours. */
const refusals = new Set<string>()

export function noteRefusal(words: string): string {
  refusals.add(words)
  return words
}

/** Tools too send the assistant back to the merchant, for what only they know: an end date, a file, the words of an offer. */
const ASKS_MERCHANT = /\bask (?:the merchant|them)\b/i

/** Whether a call was held back until the merchant has said something, by the answer that the assistant got. */
export const isHeldBack = (answer: string): boolean =>
  ASKS_MERCHANT.test(answer) || [...refusals].some((words) => answer.includes(words))
