import { useState } from 'react'
import { type EmailContent, hasSameEmailContent } from '#shared/campaigns'

interface Draft {
  /** The merchant's instructions for the assistant, which writes the email. */
  brief: string
  isWriting: boolean
  content: EmailContent
  /** The address that the demo is sent to. */
  to: string
  isSendingDemo: boolean
  /** The email that was last sent as a demo. If the text has changed since, a new demo is required. */
  lastDemo: EmailContent | null
}

export type EmailDraft = ReturnType<typeof useEmailDraft>

/** Returns the draft of an email. It starts with the last email if that was interrupted. */
export function useEmailDraft(interruptedEmail: EmailContent | undefined) {
  const [draft, setDraft] = useState<Draft>(() => ({
    brief: '',
    isWriting: false,
    content: { subject: interruptedEmail?.subject ?? '', body: interruptedEmail?.body ?? '' },
    to: '',
    isSendingDemo: false,
    // Its demo was sent before.
    lastDemo: interruptedEmail ?? null,
  }))
  const { content, lastDemo } = draft
  const email = { subject: content.subject.trim(), body: content.body.trim() }
  const isWritten = email.subject !== '' && email.body !== ''
  const change = (changes: Partial<Draft>) => setDraft((current) => ({ ...current, ...changes }))
  return {
    ...draft,
    /** The email as it will be sent, without surrounding spaces. */
    email,
    isWritten,
    isDemoSent: isWritten && lastDemo !== null && hasSameEmailContent(lastDemo, email),
    change,
    type: (changes: Partial<EmailContent>) => change({ content: { ...content, ...changes } }),
  }
}
