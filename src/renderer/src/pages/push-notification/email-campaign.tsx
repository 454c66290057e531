import { type FormEvent, useMemo, useState } from 'react'
import type { StoreSummary } from '#shared/account'
import { type Campaign, type Email, isSameEmail } from '#shared/campaigns'
import { failure, success } from '#shared/result'
import { Button, Confirmation, Field, TextArea, TextField } from '../../controls'
import { languageName, t } from '../../i18n/translate'
import { mailHostOf } from '../../mail-server'
import { createDrafts } from '../../reading'
import { sortOut } from './audience'
import { EmailAudience, Unreached, useAudienceChoice } from './email-audience'
import { formatCount } from './formats'
import { type Note, NoteLine } from './note-line'
import styles from './push-email.module.css'
import { type AudienceCustomer, EMAIL_RE } from './push-rules'
import { forgetOutcome, type Sending, sendCampaign, useSending } from './send-campaign'
import type { PushOutcome } from './send-push'

interface EmailCampaignProps {
  store: StoreSummary
  storeName: string
  canChange: boolean
  push: PushOutcome | null
  customers: AudienceCustomer[]
  /** E-mails that did not reach all customers in one go. */
  begun: Campaign[]
  note: Note
  onNote: (note: Note) => void
}

interface EmailDraft {
  brief: string
  isWriting: boolean
  /** Null until there is one. */
  email: Email | null
  /** Who gets the demo. */
  to: string
  /** What the merchant has sent to themselves, word for word. */
  tried: Email | null
}

const useDraft = createDrafts<EmailDraft>({ brief: '', isWriting: false, email: null, to: '', tried: null })

/** The way of an e-mail: for whom, what it says, a try on the merchant, and the last yes. */
export function EmailCampaign(props: EmailCampaignProps) {
  const { store, storeName, canChange, push, customers, begun, note, onNote } = props
  const sending = useSending(store.id)
  // That the mail server is connected now stands where its form stood.
  const [firstNote] = useState(note)
  const isSending = sending?.kind === 'sending'

  const [draft, setDraft] = useDraft(store.id)
  const { brief, isWriting, to, tried } = draft
  const change = (part: Partial<EmailDraft>) => setDraft((now) => ({ ...now, ...part }))
  // One that has not reached everyone stands there word for word: only so does it go to the others alone.
  const [first] = useState<Email>(() => {
    const { subject = '', body = '' } = (isSending ? sending.email : begun.find(({ hasStopped }) => hasStopped)) ?? {}
    return { subject, body }
  })
  const typed = draft.email ?? first
  const [isTrying, setTrying] = useState(false)
  /** What the merchant is asked about, word for word and customer for customer. */
  const [asked, setAsked] = useState<{ email: Email; recipients: AudienceCustomer[] } | null>(null)

  const email = { subject: typed.subject.trim(), body: typed.body.trim() }
  const isWritten = email.subject !== '' && email.body !== ''
  const isTried = isWritten && tried !== null && isSameEmail(tried, email)

  const earlier = begun.find((campaign) => isSameEmail(campaign, email))
  const choice = useAudienceChoice(store.id, { customers, push, campaign: earlier })
  const { recipients, skipped, got, unsure } = useMemo(() => sortOut(choice.chosen, earlier), [choice.chosen, earlier])

  const isFree = canChange && !isTrying && !isSending
  const canTry = isFree && isWritten && EMAIL_RE.test(to.trim())
  const canSend = isFree && isTried && recipients.length > 0
  const isStillAsked = canSend && asked?.recipients === recipients && isSameEmail(asked.email, email)
  if (asked && !isSending && !isStillAsked) setAsked(null)

  /** The merchant goes on: what was said and asked before is over. */
  function begin() {
    onNote(null)
    forgetOutcome(store.id)
    setAsked(null)
  }

  const type = (part: Partial<Email>) => change({ email: { ...typed, ...part } })

  async function write() {
    begin()
    change({ isWriting: true })
    const written = await window.tessly.assistant.draftEmail({
      storeName,
      brief,
      ...(push && { pushTitle: push.title, pushBody: push.body }),
      language: languageName(),
    })
    change({ isWriting: false, ...(written.ok && { email: written.value, tried: null }) })
    if (!written.ok) onNote(written)
  }

  async function tryOut(event: FormEvent) {
    event.preventDefault()
    if (!canTry) return
    begin()
    setTrying(true)
    const address = to.trim()
    const path = `/push-notifications/${store.id}/email/demo`
    const answer = await window.tessly.api.post(path, { ...email, to: address })
    setTrying(false)
    if (!answer.ok) {
      return onNote(
        answer.unsettled
          ? failure(t('Nobody knows yet whether the test message went out. Look for it before you send another one.'))
          : answer,
      )
    }
    change({ tried: email })
    onNote(success(t('Demo sent to {email}. Check it, then send.', { email: address })))
  }

  async function send() {
    if (!asked || !isStillAsked) return
    onNote(null)
    change({ email: asked.email })
    // What becomes of it changes nothing of whom it is for.
    choice.setWho(choice.who)
    const ids = asked.recipients.map(({ id }) => id)
    const { error } = await sendCampaign(store.id, asked.email, ids)
    setAsked(null)
    if (error === null) change({ tried: null })
  }

  return (
    <div className={styles.email}>
      {note === firstNote && <NoteLine note={note} />}
      <Unreached entries={push?.unreachable ?? []} customers={customers} />
      <EmailAudience customers={customers} choice={choice} />
      {skipped === 1 && <p>{t('1 has no email address and is skipped.')}</p>}
      {skipped > 1 && <p>{t('{n} have no email address and are skipped.', { n: formatCount(skipped) })}</p>}
      {recipients.length === 0 && <p>{t('Nobody to email here.')}</p>}
      <Field label={t('What should it say?')}>
        <TextArea
          rows={2}
          maxLength={800}
          placeholder={t('We missed you. 10% off your next order with code WELCOME10.')}
          disabled={isWriting}
          value={brief}
          onChange={(event) => change({ brief: event.target.value })}
        />
      </Field>
      <Button busy={isWriting} disabled={!canChange || (brief.trim() === '' && !push)} onClick={write}>
        {isWriting ? t('Writing…') : t('Write with AI')}
      </Button>
      <Field label={t('Subject')}>
        <TextField
          maxLength={200}
          disabled={isWriting}
          value={typed.subject}
          onChange={(event) => type({ subject: event.target.value })}
        />
      </Field>
      <Field label={t('Message')}>
        <TextArea
          rows={7}
          maxLength={20_000}
          disabled={isWriting}
          value={typed.body}
          onChange={(event) => type({ body: event.target.value })}
        />
      </Field>
      <form className={styles.demo} noValidate onSubmit={tryOut}>
        <Field label={t('Send a demo to one address first')}>
          <TextField
            type="email"
            spellCheck={false}
            placeholder={`you@${mailHostOf(store)}`}
            value={to}
            onChange={(event) => change({ to: event.target.value })}
          />
        </Field>
        <Button type="submit" busy={isTrying} disabled={!canTry && !isTrying}>
          {isTrying ? t('Sending…') : t('Send demo')}
        </Button>
        {isWritten && !isTried && <p>{t('Send a demo of this exact email before it goes to customers.')}</p>}
      </form>
      <NoteLine note={noteOf(sending) ?? (note === firstNote ? null : note)} />
      {!isSending && got === 1 && <p>{t('1 already got this email and is skipped.')}</p>}
      {!isSending && got > 1 && <p>{t('{n} already got this email and are skipped.', { n: formatCount(got) })}</p>}
      {!isSending && unsure === 1 && <p>{t('1 may have got this email and is skipped.')}</p>}
      {!isSending && unsure > 1 && (
        <p>{t('{n} may have got this email and are skipped.', { n: formatCount(unsure) })}</p>
      )}
      {asked ? (
        <Confirmation
          label={t('Send this email?')}
          yes={isSending ? sendingLine(sending) : t('Send now')}
          no={t('Cancel')}
          startsOn="yes"
          isBusy={isSending}
          onYes={send}
          onNo={() => setAsked(null)}
        >
          {t('Send this email to {n}? It goes out from your own email server and cannot be recalled.', {
            n: formatCount(asked.recipients.length),
          })}
        </Confirmation>
      ) : (
        <Button
          look="primary"
          busy={isSending}
          disabled={!canSend && !isSending}
          onClick={() => setAsked({ email, recipients })}
        >
          {isSending ? sendingLine(sending) : t('Send to {n}', { n: formatCount(recipients.length) })}
        </Button>
      )}
    </div>
  )
}

/** Thousands take minutes. */
const sendingLine = ({ count }: Extract<Sending, { kind: 'sending' }>) =>
  t('Sending to {n}…', { n: formatCount(count) })

/** What came of the last e-mail, also when the merchant was elsewhere meanwhile. */
function noteOf(sending: Sending | null): Note {
  if (sending?.kind !== 'ended') return null
  const { sent, failed, error } = sending
  const sums = t('Sent to {sent}. {failed} failed.', { sent: formatCount(sent), failed: formatCount(failed) })
  if (error !== null) return failure(`${error} (${sums})`)
  return sent > 0 ? success(sums) : failure(sums)
}
