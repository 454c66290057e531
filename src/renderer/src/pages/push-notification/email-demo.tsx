import type { FormEvent } from 'react'
import { message, t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { success } from '#shared/result'
import { Button, Field, TextField } from '#window/controls'
import { getStoreDomain } from '../../mail-server'
import type { EmailDraft } from './email-draft'
import styles from './push-email.module.css'
import { EMAIL_RE } from './push-rules'
import type { ActionNotice } from './result-notice'
import { getEmailText } from './send-email'

interface DemoEmailFormProps {
  store: StoreSummary
  draft: EmailDraft
  /** Whether the merchant may send emails, and none is being sent. */
  isSendingAllowed: boolean
  onNotice: (notice: ActionNotice) => void
}

/** Sends the email to a test address, which is required before it can go to customers. */
export function DemoEmailForm({ store, draft, isSendingAllowed, onNotice }: DemoEmailFormProps) {
  const { email, to, isWritten, isSendingDemo, isDemoSent, change } = draft
  const canSendDemo = isSendingAllowed && isWritten && EMAIL_RE.test(to.trim())

  async function sendDemo(event: FormEvent) {
    event.preventDefault()
    if (!canSendDemo) return
    onNotice(null)
    change({ isSendingDemo: true })
    const address = to.trim()
    const result = await window.tessly.api.post(`/push-notifications/${store.id}/email/demo`, { ...email, to: address })
    change({ isSendingDemo: false, ...(result.ok && { demoText: getEmailText(email) }) })
    onNotice(result.ok ? success(message('Demo sent to {email}. Check it, then send.', { email: address })) : result)
  }

  return (
    <form className={styles.demo} noValidate onSubmit={sendDemo}>
      <Field label={t('Send a demo to one address first')}>
        <TextField
          type="email"
          spellCheck={false}
          placeholder={`you@${getStoreDomain(store)}`}
          value={to}
          onChange={(event) => change({ to: event.target.value })}
        />
      </Field>
      <Button type="submit" busy={isSendingDemo} disabled={!canSendDemo && !isSendingDemo}>
        {isSendingDemo ? t('Sending…') : t('Send demo')}
      </Button>
      {isWritten && !isDemoSent && <p>{t('Send a demo of this exact email before it goes to customers.')}</p>}
    </form>
  )
}
