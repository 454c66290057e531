import { useState } from 'react'
import { type Email, isSameEmail } from '#shared/campaigns'
import { createDrafts } from '../../reading'

interface Draft {
  /** What the assistant is to write about. */
  brief: string
  isWriting: boolean
  /** Null until there is one. */
  email: Email | null
  /** Who gets the demo. */
  to: string
  isTrying: boolean
  /** What the merchant has sent to themselves, word for word. */
  tried: Email | null
}

const useDraft = createDrafts<Draft>({
  brief: '',
  isWriting: false,
  email: null,
  to: '',
  isTrying: false,
  tried: null,
})

export type EmailDraft = ReturnType<typeof useEmailDraft>

/** The e-mail that the merchant writes. `begun`: one that stands there at first, since it has not reached everyone. */
export function useEmailDraft(storeId: string, begun: Email | undefined) {
  const [draft, setDraft] = useDraft(storeId)
  // Word for word: only so does it go to the others alone.
  const [first] = useState<Email>(() => ({ subject: begun?.subject ?? '', body: begun?.body ?? '' }))
  const typed = draft.email ?? first
  const email = { subject: typed.subject.trim(), body: typed.body.trim() }
  const isWritten = email.subject !== '' && email.body !== ''
  const change = (part: Partial<Draft>) => setDraft((now) => ({ ...now, ...part }))
  return {
    ...draft,
    typed,
    /** As it goes out. */
    email,
    isWritten,
    // What went out to some customers already had its demo, perhaps on another day.
    isTried: isWritten && [draft.tried, begun].some((tried) => tried && isSameEmail(tried, email)),
    change,
    type: (part: Partial<Email>) => change({ email: { ...typed, ...part } }),
  }
}
