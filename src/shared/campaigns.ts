/** An email to a store's customers. Both strings are trimmed. */
export interface EmailContent {
  subject: string
  body: string
}

/** Input for the assistant to draft an email. */
export interface EmailDraftRequest {
  storeName?: string
  brief: string
  pushTitle?: string
  pushBody?: string
  language?: string
}

/**
 * An email that is being sent to a store's customers, or didn't reach all of them. Records who got the email, so that
 * nobody gets it twice.
 */
export interface SavedCampaign extends EmailContent {
  /** Customers who got the email (`got`) or may have got it (`unsure`), each identified by the number in their id. */
  got: string[]
  unsure: string[]
  /** Customers who had not got the email yet when sending stopped. */
  left: string[]
  /** Whether sending was interrupted or the mail server rejected the rest, and no other email has been sent since. */
  hasStopped: boolean
}

export const hasSameEmailContent = (a: EmailContent, b: EmailContent): boolean =>
  a.subject === b.subject && a.body === b.body
