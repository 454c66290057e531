/** Errors with which the gates blocked a tool call. They are for the assistant; the merchant reads a text of ours. */
const refusals = new Set<string>()

export function noteRefusal(words: string): string {
  refusals.add(words)
  return words
}

/** Some tools also send the assistant back to the merchant, for an end date, a file or the words of an offer. */
const ASKS_MERCHANT = /\bask (?:the merchant|them)\b/i

/** Whether a tool call waits for the merchant to say something, judged by the result that the assistant got. */
export const isHeldBack = (answer: string): boolean =>
  ASKS_MERCHANT.test(answer) || [...refusals].some((words) => answer.includes(words))
