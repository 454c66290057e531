/** Errors that tell the assistant to wait for the merchant, who sees a short text instead. */
const refusals = new Set<string>()

export function noteRefusal(words: string): string {
  refusals.add(words)
  return words
}

/** Matches other errors that tell the assistant to ask the merchant, for example for an end date or a file. */
const ASKS_MERCHANT = /\bask (?:the merchant|them)\b/i

/** Whether a tool call has to wait for an answer from the merchant, according to its result. */
export const isHeldBack = (answer: string): boolean =>
  ASKS_MERCHANT.test(answer) || [...refusals].some((words) => answer.includes(words))
