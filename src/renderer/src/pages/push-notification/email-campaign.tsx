import { useState } from 'react'
import { t, tr } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { getOwn } from '#shared/records'
import { failure, success } from '#shared/result'
import { Button, Confirmation } from '#window/controls'
import { EmailAudiencePicker, UnreachedCustomers, useAudienceChoice } from './email-audience'
import { DemoEmailForm } from './email-demo'
import { useEmailDraft } from './email-draft'
import { EmailFields } from './email-fields'
import { formatCount } from './formats'
import styles from './push-email.module.css'
import { type AudienceCustomer, normId } from './push-rules'
import { type ActionNotice, ResultNotice } from './result-notice'
import { getEmailText, getStoppedEmails, sendEmail } from './send-email'
import type { LastPush } from './send-push'

interface EmailCampaignFormProps {
  store: StoreSummary
  storeName: string
  canChange: boolean
  push: LastPush | null
  customers: AudienceCustomer[]
  notice: ActionNotice
  onNotice: (notice: ActionNotice) => void
}

/** The steps of an email campaign: recipients, text, a demo email to one address, and the confirmation. */
export function EmailCampaignForm(props: EmailCampaignFormProps) {
  const { store, storeName, canChange, push, customers, notice, onNotice } = props
  const draft = useEmailDraft()
  const { email, isDemoSent, isSendingDemo, change } = draft
  const choice = useAudienceChoice(customers, push)
  const [stoppedEmails, setStoppedEmails] = useState(() => getStoppedEmails(store.id))
  const reachedIds = new Set(getOwn(stoppedEmails, getEmailText(email))?.reached)
  const withEmail = choice.chosen.filter(({ hasEmail }) => hasEmail)
  const recipients = withEmail.filter(({ id }) => !reachedIds.has(normId(id)))
  const skipped = choice.chosen.length - withEmail.length

  const [isSending, setSending] = useState(false)
  const isSendingAllowed = canChange && !isSendingDemo && !isSending
  const canSend = isSendingAllowed && isDemoSent && recipients.length > 0
  const [isConfirming, setConfirming] = useState(false)
  // Close the confirmation if the text is changed, since the new text needs a demo first.
  if (isConfirming && !isSending && !canSend) setConfirming(false)

  function openConfirmation() {
    // An email that the merchant started before they left the page may have reached more customers since.
    setStoppedEmails(getStoppedEmails(store.id))
    setConfirming(true)
  }

  async function send() {
    setSending(true)
    onNotice(null)
    const ids = recipients.map(({ id }) => id)
    const { sent, failed, error } = await sendEmail(store.id, email, ids)
    setSending(false)
    setConfirming(false)
    setStoppedEmails(getStoppedEmails(store.id))
    const summary = t('Sent to {sent}. {failed} failed.', { sent: formatCount(sent), failed: formatCount(failed) })
    if (error !== null) return onNotice(failure(`${tr(error)} (${summary})`))
    onNotice(sent > 0 ? success(summary) : failure(summary))
    change({ demoText: null })
  }

  return (
    <div className={styles.email}>
      <UnreachedCustomers entries={push?.unreachable ?? []} customers={customers} />
      <EmailAudiencePicker customers={customers} choice={choice} />
      {skipped > 0 && <p>{t('{n} have no email address and are skipped.', { n: formatCount(skipped) })}</p>}
      {recipients.length === 0 && <p>{t('Nobody to email here.')}</p>}
      <EmailFields draft={draft} storeName={storeName} canChange={canChange} push={push} onNotice={onNotice} />
      <DemoEmailForm store={store} draft={draft} isSendingAllowed={isSendingAllowed} onNotice={onNotice} />
      <ResultNotice notice={notice} />
      {isConfirming ? (
        <Confirmation
          label={t('Send this email?')}
          yes={isSending ? t('Sending…') : t('Send now')}
          no={t('Cancel')}
          startsOn="yes"
          isBusy={isSending}
          onYes={send}
          onNo={() => setConfirming(false)}
        >
          {t('Send this email to {n}? It goes out from your own email server and cannot be recalled.', {
            n: formatCount(recipients.length),
          })}
        </Confirmation>
      ) : (
        <Button variant="primary" disabled={!canSend} onClick={openConfirmation}>
          {t('Send to {n}', { n: formatCount(recipients.length) })}
        </Button>
      )}
    </div>
  )
}
