import { type ComponentProps, type FormEvent, type ReactNode, useEffect, useState } from 'react'
import { t, tr } from '#i18n/translate'
import { Button, Notice, TextArea, TextField } from '#window/controls'
import { appConfig } from '../app-config'
import { getStoredValue, setStoredValue } from '../storage'
import type { HelpRequest } from '../window-events'
import styles from './contact-form.module.css'

export interface SupportMessage {
  name: string
  email: string
  subject: string
  message: string
}

const LAST_SENT = 'tsl_ai_contact_last'
const COOLDOWN_MS = 600_000

const NO_MESSAGE: SupportMessage = { name: '', email: '', subject: '', message: '' }

type SupportMessageState = ReturnType<typeof useSupportMessage>

/** A message to the support team from the page `area`. */
export function useSupportMessage(area: string) {
  const [fields, setFields] = useState(NO_MESSAGE)
  /** The start of the message, if it describes a failure. */
  const [details, setDetails] = useState('')
  const [isSending, setSending] = useState(false)
  const [isSent, setSent] = useState(false)
  const [error, setError] = useState<string | null>(null)

  const change = (changes: Partial<SupportMessage>) => setFields((now) => ({ ...now, ...changes }))

  useEffect(() => {
    void window.tessly.auth.session().then((session) => {
      if (!session) return
      setFields((now) => ({ ...now, name: now.name || (session.name ?? ''), email: now.email || session.email }))
    })
  }, [])

  async function send() {
    const email = appConfig.TSL_SUPPORT_EMAIL
    const msSinceLast = Date.now() - Number(getStoredValue(LAST_SENT))
    // The difference is negative if the clock was set back, which must not block messages for longer.
    if (msSinceLast >= 0 && msSinceLast < COOLDOWN_MS) {
      return setError(
        t("You've just sent us a message — we reply within 24 hours. For anything urgent, email {email}.", { email }),
      )
    }
    setSending(true)
    setError(null)
    const result = await window.tessly.api.post('/contact', {
      name: fields.name.trim(),
      email: fields.email.trim(),
      subject: fields.subject.trim(),
      message: `${fields.message.trim()}\n\nSource: Tessaly-AI (${area})`,
    })
    setSending(false)
    if (result.ok) {
      setStoredValue(LAST_SENT, String(Date.now()))
      setSent(true)
      change({ message: '' })
    } else setError(tr(result.error) || t("Couldn't send the message. Email us instead at {email}.", { email }))
  }

  /** Fills in the details of a failure. Only replaces those of an earlier failure, not the merchant's own text. */
  function startNewMessage(request: HelpRequest) {
    const newDetails = `${request.details}\n\n`
    change({ subject: request.subject, message: newDetails + fields.message.replace(details, '') })
    setDetails(newDetails)
    setSent(false)
    setError(null)
  }

  return { fields, isSending, isSent, error, send, change, startNewMessage }
}

export function ContactForm({ supportMessage }: { supportMessage: SupportMessageState }) {
  const { fields, isSending, isSent, error, send, change } = supportMessage
  if (isSent) return <Notice tone="ok">{t("Sent. We'll get back to you within 24 hours.")}</Notice>

  const getFieldProps = (name: keyof SupportMessage): ComponentProps<'input'> => ({
    value: fields[name],
    onChange: (event) => change({ [name]: event.target.value }),
  })
  return (
    <form
      className={styles.form}
      onSubmit={(event: FormEvent) => {
        event.preventDefault()
        void send()
      }}
    >
      <Field label={t('Your name')}>
        <TextField {...getFieldProps('name')} maxLength={100} autoComplete="name" />
      </Field>
      <Field label={t('Your email')}>
        <TextField {...getFieldProps('email')} type="email" autoComplete="email" />
      </Field>
      <Field label={t('Subject')} wide>
        <TextField {...getFieldProps('subject')} maxLength={200} placeholder={t('What do you need help with?')} />
      </Field>
      <Field label={t('Message')} wide>
        <TextArea
          rows={6}
          maxLength={5_000}
          placeholder={t('Tell us what happened. Build ids and error messages help a lot.')}
          value={fields.message}
          onChange={(event) => change({ message: event.target.value })}
        />
      </Field>
      {error !== null && <Notice tone="error">{error}</Notice>}
      <footer>
        <p>{t('Nothing secret is sent: no keys, no passwords.')}</p>
        <Button variant="primary" type="submit" busy={isSending} disabled={!isComplete(fields)}>
          {isSending ? t('Sending…') : t('Send message')}
        </Button>
      </footer>
    </form>
  )
}

function Field({ label, wide, children }: { label: string; wide?: boolean; children: ReactNode }) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: `children` contains the control
    <label className={styles.field} data-wide={wide}>
      {label}
      {children}
    </label>
  )
}

/** Returns a link that opens an email to the support team. */
export function supportMailto(subject: string, body: string): string {
  return `mailto:${appConfig.TSL_SUPPORT_EMAIL}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`
}

function isComplete({ name, email, subject, message }: SupportMessage): boolean {
  return [name, subject, message].every((text) => text.trim() !== '') && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email.trim())
}
