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
