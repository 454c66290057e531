import { t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { LoadError } from '#window/controls'
import { createTasksHook, useCachedQuery } from '#window/data'
import { emailAudienceQuery } from './audience'
import { EmailCampaignForm } from './email-campaign'
import { MailServerForm } from './mail-server-form'
import type { ActionNotice } from './result-notice'
import { savedCampaignsQuery } from './send-campaign'
import type { LastPush } from './send-push'

/** Result messages, kept in case the merchant leaves the page while an email is written or a demo is sent. */
const useNoticeTasks = createTasksHook<NonNullable<ActionNotice>>()

export interface PushEmailProps {
  store: StoreSummary
  storeName: string
  canChange: boolean
  /** The last push since the merchant signed in; null if there was none. */
  push: LastPush | null
}

/** Sends an email to customers. If the store has no mail server, shows the form to connect one first. */
export function PushEmail(props: PushEmailProps) {
  const { id: storeId } = props.store
  const { kind, value } = useCachedQuery(emailAudienceQuery, storeId)
  const { kind: campaignsKind, value: campaigns } = useCachedQuery(savedCampaignsQuery, storeId)
  // Shared by both forms, since `EmailCampaignForm` replaces `MailServerForm` and then shows its result.
  const { outcome: notice, setOutcome: onNotice } = useNoticeTasks(storeId)

  if (kind === 'failed') {
    return <LoadError error={t('Could not load customers.')} onTryAgain={() => emailAudienceQuery.refresh(storeId)} />
  }
  if (kind === 'loading' || campaignsKind === 'loading') return <p role="status">{t('Loading customers…')}</p>
  const noticeProps = { notice, onNotice }
  if (!value.emailReady) return <MailServerForm {...props} {...noticeProps} />
  return <EmailCampaignForm {...props} {...noticeProps} customers={value.customers} campaigns={campaigns ?? []} />
}
