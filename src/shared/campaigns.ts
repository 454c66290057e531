/** The texts of an e-mail to customers, trimmed. */
export interface Email {
  subject: string
  body: string
}

/** What the assistant gets to draft an e-mail. */
export interface EmailDraftRequest {
  storeName?: string
  brief: string
  pushTitle?: string
  pushBody?: string
  language?: string
}

/**
 * An e-mail that is being sent to a store's customers, or did not reach all of them. It keeps track of them, so that
 * nobody gets it twice.
 */
export interface Campaign extends Email {
  /** Customers who got the e-mail, and those who may have got it, by the number in the customer's id. */
  got: string[]
  unsure: string[]
  /** Customers who were still to get it when sending stopped. */
  left: string[]
  /** Sending it has stopped halfway, and no other e-mail was sent since. */
  hasStopped: boolean
}

export const isSameEmail = (one: Email, other: Email): boolean =>
  one.subject === other.subject && one.body === other.body
