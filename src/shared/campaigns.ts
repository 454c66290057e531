/** The words of an e-mail to customers, without blanks at their edges. */
export interface Email {
  subject: string
  body: string
}

/** What the assistant is told when it writes one. */
export interface EmailDraftRequest {
  storeName?: string
  brief: string
  pushTitle?: string
  pushBody?: string
  language?: string
}

/** An e-mail that is on its way to customers of a store, or did not reach all of them: nobody may get it twice. */
export interface Campaign extends Email {
  /** Those who got it, and those who may have: nobody knows. Each by the number in the customer's id. */
  got: string[]
  unsure: string[]
  /** Those who were to get it too when it stopped. */
  left: string[]
  /** It stopped in the middle when it was last sent, and nothing else was sent since. */
  hasStopped: boolean
}

export const isSameEmail = (one: Email, other: Email): boolean =>
  one.subject === other.subject && one.body === other.body
