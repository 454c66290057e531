import { useState } from 'react'
import type { EmailContent } from '#shared/email-drafts'
import { getEmailText } from './send-email'

interface Draft {
  /** The merchant's instructions for the assistant, which writes the email. */
  brief: string
  isWriting: boolean
  content: EmailContent
  /** The address that the demo is sent to. */
  to: string
  isSendingDemo: boolean
  /** The text that was last sent as a demo. If the email has changed since, a new demo is required. */
  demoText: string | null
}

export type EmailDraft = ReturnType<typeof useEmailDraft>

export function useEmailDraft() {
  const [draft, setDraft] = useState<Draft>({
    brief: '',
    isWriting: false,
    content: { subject: '', body: '' },
    to: '',
    isSendingDemo: false,
    demoText: null,
  })
  const { content, demoText } = draft
  const email = { subject: content.subject.trim(), body: content.body.trim() }
  const change = (changes: Partial<Draft>) => setDraft((current) => ({ ...current, ...changes }))
  return {
    ...draft,
    /** The email as it will be sent, without surrounding spaces. */
    email,
    isWritten: email.subject !== '' && email.body !== '',
    isDemoSent: demoText === getEmailText(email),
    change,
    type: (changes: Partial<EmailContent>) => change({ content: { ...content, ...changes } }),
  }
}
