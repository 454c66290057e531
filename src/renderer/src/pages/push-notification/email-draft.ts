import { useState } from 'react'
import { type Email, isSameEmail } from '#shared/campaigns'
import { createDrafts } from '#window/reading'

interface Draft {
  /** What the assistant is to write about. */
  brief: string
  isWriting: boolean
  /** Null until something is written. */
  email: Email | null
  /** The address that gets the demo. */
  to: string
  isSendingDemo: boolean
  /** The exact email that the last demo was sent with. */
  lastDemo: Email | null
}

const useDraft = createDrafts<Draft>({
  brief: '',
  isWriting: false,
  email: null,
  to: '',
  isSendingDemo: false,
  lastDemo: null,
})

export type EmailDraft = ReturnType<typeof useEmailDraft>

/** The merchant's draft of an email. `begun` is the email to start with, if one has not reached everyone. */
export function useEmailDraft(storeId: string, begun: Email | undefined) {
  const [draft, setDraft] = useDraft(storeId)
  // Keep its exact text: only an identical email skips the customers who already have it.
  const [first] = useState<Email>(() => ({ subject: begun?.subject ?? '', body: begun?.body ?? '' }))
  const typed = draft.email ?? first
  const email = { subject: typed.subject.trim(), body: typed.body.trim() }
  const isWritten = email.subject !== '' && email.body !== ''
  const change = (part: Partial<Draft>) => setDraft((now) => ({ ...now, ...part }))
  return {
    ...draft,
    typed,
    /** The email as it will be sent. */
    email,
    isWritten,
    // An email that some customers already have was tested before, perhaps on another day.
    isDemoSent: isWritten && [draft.lastDemo, begun].some((sent) => sent && isSameEmail(sent, email)),
    change,
    type: (part: Partial<Email>) => change({ email: { ...typed, ...part } }),
  }
}
