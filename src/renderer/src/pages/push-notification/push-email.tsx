import { t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { ReadFailure } from '#window/controls'
import { createTasks, useReading } from '#window/reading'
import { audience } from './audience'
import { EmailCampaign } from './email-campaign'
import { MailServerForm } from './mail-server-form'
import type { Note } from './result-notice'
import { campaigns } from './send-campaign'
import type { PushOutcome } from './send-push'

/** Result messages, kept in case the merchant leaves the page while an email is written or a demo is sent. */
const useNoteTasks = createTasks<NonNullable<Note>>()

export interface PushEmailProps {
  store: StoreSummary
  storeName: string
  canChange: boolean
  /** The last push since the merchant signed in; null if there was none. */
  push: PushOutcome | null
}

/** Sends an email to customers. If the store has no mail server, shows the form to connect one first. */
export function PushEmail(props: PushEmailProps) {
  const { id: storeId } = props.store
  const { kind, value } = useReading(audience, storeId)
  const { kind: campaignsKind, value: begun } = useReading(campaigns, storeId)
  // Kept here, because `EmailCampaign` shows the result of `MailServerForm`, which it replaces.
  const { outcome: note, tell: onNote } = useNoteTasks(storeId)

  if (kind === 'failed') {
    return <ReadFailure error={t('Could not load customers.')} onTryAgain={() => audience.refresh(storeId)} />
  }
  if (kind === 'loading' || campaignsKind === 'loading') return <p role="status">{t('Loading customers…')}</p>
  const line = { note, onNote }
  if (!value.emailReady) return <MailServerForm {...props} {...line} />
  return <EmailCampaign {...props} {...line} customers={value.customers} begun={begun ?? []} />
}
