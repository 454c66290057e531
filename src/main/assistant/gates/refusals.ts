/** Errors that tell the assistant to wait for the merchant's answer. The chat doesn't show these calls as failed. */
const merchantInputErrors = new Set<string>()

/** Registers an error that tells the assistant to wait for the merchant, and returns the error. */
export function registerMerchantInputError(message: string): string {
  merchantInputErrors.add(message)
  return message
}

/** Matches other errors that tell the assistant to ask the merchant, for example for an end date or a file. */
const ASKS_MERCHANT = /\bask (?:the merchant|them)\b/i

/** Whether a tool call has to wait for an answer from the merchant, according to its result. */
export const isWaitingForMerchant = (result: string): boolean =>
  ASKS_MERCHANT.test(result) || [...merchantInputErrors].some((message) => result.includes(message))
