import { useState } from 'react'
import { type EmailContent, hasSameEmailContent } from '#shared/campaigns'
import { createDraftHook } from '#window/data'

interface Draft {
  /** The merchant's instructions for the assistant, which writes the email. */
  brief: string
  isWriting: boolean
  /** Null until the merchant or the assistant has written something. */
  email: EmailContent | null
  /** The address that the demo is sent to. */
  to: string
  isSendingDemo: boolean
  /** The email that was last sent as a demo. If the text has changed since, a new demo is required. */
  lastDemo: EmailContent | null
}

const useDraft = createDraftHook<Draft>({
  brief: '',
  isWriting: false,
  email: null,
  to: '',
  isSendingDemo: false,
  lastDemo: null,
})

export type EmailDraft = ReturnType<typeof useEmailDraft>

/**
 * Returns the store's email draft. `initialEmail` is the email to start with, if one is being sent or was interrupted.
 */
export function useEmailDraft(storeId: string, initialEmail: EmailContent | undefined) {
  const [draft, setDraft] = useDraft(storeId)
  // Keep the first value even if `initialEmail` changes: customers who already have the email are skipped only if its
  // text is identical.
  const [initialContent] = useState<EmailContent>(() => ({
    subject: initialEmail?.subject ?? '',
    body: initialEmail?.body ?? '',
  }))
  const content = draft.email ?? initialContent
  const email = { subject: content.subject.trim(), body: content.body.trim() }
  const isWritten = email.subject !== '' && email.body !== ''
  const isSameEmail = (other: EmailContent | null | undefined) => Boolean(other && hasSameEmailContent(other, email))
  const change = (changes: Partial<Draft>) => setDraft((current) => ({ ...current, ...changes }))
  return {
    ...draft,
    content,
    /** The email as it will be sent, without surrounding spaces. */
    email,
    isWritten,
    // If sending was interrupted, the same email needs no new demo, since its demo was sent before.
    isDemoSent: isWritten && (isSameEmail(draft.lastDemo) || isSameEmail(initialEmail)),
    change,
    type: (changes: Partial<EmailContent>) => change({ email: { ...content, ...changes } }),
  }
}
