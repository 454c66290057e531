import { useMemo, useState } from 'react'
import { message, t, tr } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { type EmailContent, hasSameEmailContent, type SavedCampaign } from '#shared/campaigns'
import { failure, success } from '#shared/result'
import { Button, Confirmation, Notice } from '#window/controls'
import { splitRecipients } from './audience'
import { EmailAudiencePicker, UnreachedCustomers, useAudienceChoice } from './email-audience'
import { DemoEmailForm } from './email-demo'
import { useEmailDraft } from './email-draft'
import { EmailFields } from './email-fields'
import { formatCount } from './formats'
import styles from './push-email.module.css'
import type { AudienceCustomer } from './push-rules'
import { type ActionNotice, ResultNotice } from './result-notice'
import { type CampaignStatus, clearCampaignResult, sendCampaign, useCampaignStatus } from './send-campaign'
import type { LastPush } from './send-push'

interface EmailCampaignFormProps {
  store: StoreSummary
  storeName: string
  canChange: boolean
  push: LastPush | null
  customers: AudienceCustomer[]
  /** Earlier emails that were interrupted, or that some customers may not have received. */
  campaigns: SavedCampaign[]
  notice: ActionNotice
  onNotice: (notice: ActionNotice) => void
}

/** The steps of an email campaign: recipients, text, a demo email to one address, and the confirmation. */
export function EmailCampaignForm(props: EmailCampaignFormProps) {
  const { store, storeName, canChange, push, customers, campaigns, notice, onNotice } = props
  const status = useCampaignStatus(store.id)
  const isSending = status?.kind === 'sending'

  const interruptedCampaign = campaigns.find(({ hasStopped }) => hasStopped)
  const draft = useEmailDraft(interruptedCampaign)
  const { email, isDemoSent, isSendingDemo, change } = draft
  const savedCampaign = campaigns.find((campaign) => hasSameEmailContent(campaign, email))
  const isInterrupted = interruptedCampaign !== undefined && interruptedCampaign === savedCampaign
  const isUnfinished = isInterrupted || isSending
  const choice = useAudienceChoice({ customers, push, interruptedCampaign, isUnfinished })
  const { recipients, skipped, got, unsure } = useMemo(
    () => splitRecipients(choice.chosen, savedCampaign),
    [choice.chosen, savedCampaign],
  )

  /** Whether to warn about an interrupted email, which the merchant may think was sent. */
  const isHalfSent = status === null && isInterrupted && recipients.length > 0

  const isSendingAllowed = canChange && !isSendingDemo && !isSending
  const canSend = isSendingAllowed && isDemoSent && recipients.length > 0
  /** The exact email and recipients that the merchant has to confirm. */
  const [unconfirmed, setUnconfirmed] = useState<{ email: EmailContent; recipients: AudienceCustomer[] } | null>(null)
  const isStillValid =
    canSend && unconfirmed?.recipients === recipients && hasSameEmailContent(unconfirmed.email, email)
  // Close the confirmation when the email or its recipients change.
  if (unconfirmed && !isSending && !isStillValid) setUnconfirmed(null)

  /** Clears earlier messages and closes the confirmation, before a new action. */
  function clearMessages() {
    onNotice(null)
    clearCampaignResult(store.id)
    setUnconfirmed(null)
  }

  async function send() {
    if (!unconfirmed || !isStillValid) return
    onNotice(null)
    const ids = unconfirmed.recipients.map(({ id }) => id)
    const { error, hasStopped } = await sendCampaign(store.id, unconfirmed.email, ids)
    setUnconfirmed(null)
    if (error === null) change({ lastDemo: null })
    // The merchant didn't pick the customers of an interrupted email, so the next one must not go to them unnoticed.
    if (isInterrupted && !hasStopped) choice.setPicked(new Set())
  }

  return (
    <div className={styles.email}>
      {isHalfSent && (
        <Notice tone="warn">
          {t('Sending stopped before everyone got the email. You can send it to the rest below.')}
        </Notice>
      )}
      <UnreachedCustomers entries={push?.unreachable ?? []} customers={customers} />
      <EmailAudiencePicker customers={customers} choice={choice} />
      {skipped > 0 && <p>{t('{n} have no email address and are skipped.', { n: formatCount(skipped) })}</p>}
      {recipients.length === 0 && !isSending && <p>{t('Nobody to email here.')}</p>}
      <EmailFields
        draft={draft}
        storeName={storeName}
        canChange={canChange}
        push={push}
        onBeforeAction={clearMessages}
        onNotice={onNotice}
      />
      <DemoEmailForm
        store={store}
        draft={draft}
        isSendingAllowed={isSendingAllowed}
        onBeforeAction={clearMessages}
        onNotice={onNotice}
      />
      <ResultNotice notice={getResultNotice(status) ?? notice} />
      {!isSending && (
        <>
          <SkippedLine reason="got" count={got} />
          <SkippedLine reason="unsure" count={unsure} />
        </>
      )}
      {unconfirmed ? (
        <Confirmation
          label={t('Send this email?')}
          yes={isSending ? t('Sending…') : t('Send now')}
          no={t('Cancel')}
          startsOn="yes"
          isBusy={isSending}
          onYes={send}
          onNo={() => setUnconfirmed(null)}
        >
          {t('Send this email to {n}? It goes out from your own email server and cannot be recalled.', {
            n: formatCount(unconfirmed.recipients.length),
          })}
        </Confirmation>
      ) : (
        <Button variant="primary" disabled={!canSend} onClick={() => setUnconfirmed({ email, recipients })}>
          {t('Send to {n}', { n: formatCount(recipients.length) })}
        </Button>
      )}
    </div>
  )
}

const SKIPPED_MESSAGES = {
  got: {
    one: message('1 customer has already received this email and will be skipped.'),
    more: (n: string) => message('{n} customers have already received this email and will be skipped.', { n }),
  },
  unsure: {
    one: message('1 customer may already have received this email and will be skipped.'),
    more: (n: string) => message('{n} customers may already have received this email and will be skipped.', { n }),
  },
}

/** Says how many of the chosen customers have the email already, or may have it. */
function SkippedLine({ reason, count }: { reason: keyof typeof SKIPPED_MESSAGES; count: number }) {
  if (count === 0) return null
  const { one, more } = SKIPPED_MESSAGES[reason]
  return <p>{tr(count === 1 ? one : more(formatCount(count)))}</p>
}

/** Returns a notice with the result of the last campaign; null while there is none. */
function getResultNotice(status: CampaignStatus | null): ActionNotice {
  if (status?.kind !== 'ended') return null
  const { sent, failed, error } = status
  const summary = t('Sent to {sent}. {failed} failed.', { sent: formatCount(sent), failed: formatCount(failed) })
  if (error === null) return sent > 0 ? success(summary) : failure(summary)
  return failure(`${tr(error)} (${summary})`)
}
