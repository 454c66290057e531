import { type FormEvent, useState } from 'react'
import { t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { AskAi } from '#window/chat'
import { Button, Card, Dialog, Notice } from '#window/controls'
import { createDraftHook, type QueryState } from '#window/data'
import { customersText, devicesText, formatCount } from './formats'
import { PhonePreview } from './phone-preview'
import styles from './push-card.module.css'
import { isValidImageUrl, isValidLink, PushFields } from './push-fields'
import type { CustomerGroup, PushStats } from './push-notification-data'
import { type LastPush, type PushMessage, type PushResult, sendPush, usePushTasks } from './send-push'

const EMPTY = { title: '', body: '', imageUrl: '', link: '' }

const usePushDraft = createDraftHook<PushMessage>({ ...EMPTY, groupId: null })

interface PushCardProps {
  store: StoreSummary
  storeName: string
  canChange: boolean
  stats: QueryState<PushStats>
  groups: QueryState<CustomerGroup[]>
  onOutcome: (outcome: LastPush) => void
}

/** The form to write a push notification, with a preview and a confirmation. */
export function PushCard({ store, storeName, canChange, stats, groups, onOutcome }: PushCardProps) {
  const { busy, outcome: result, run } = usePushTasks(store.id)
  const isSending = busy.length > 0
  const [fields, setFields] = usePushDraft(store.id)
  const { groupId } = fields
  const [isConfirming, setConfirming] = useState(false)

  const draft = {
    title: fields.title.trim(),
    body: fields.body.trim(),
    imageUrl: fields.imageUrl.trim(),
    link: fields.link.trim(),
    groupId,
  }
  const group = groups.value?.find((entry) => entry.id === groupId)
  const hasAudience = groupId === null || group !== undefined
  const isWritten =
    draft.title !== '' && draft.body !== '' && isValidImageUrl(draft.imageUrl) && isValidLink(draft.link)
  const canSend = canChange && isWritten && hasAudience && !isSending

  /** Whether the push is still being sent after the merchant left the page and came back. */
  const isStillSending = isSending && !isConfirming

  const type = (change: Partial<PushMessage>) => setFields((current) => ({ ...current, ...change }))

  function openConfirmation(event: FormEvent) {
    event.preventDefault()
    if (canSend) setConfirming(true)
  }

  async function send() {
    const sent = await run('push', () => sendPush(store.id, draft))
    setConfirming(false)
    if (sent.kind !== 'sent') return
    const { title, body } = draft
    onOutcome({ sentAt: Date.now(), title, body, toGroup: groupId !== null, unreachable: sent.unreachable })
    void window.tessly.app.track('push_sent', { count: sent.sent })
    type(EMPTY)
  }

  return (
    <Card
      title={t('Send a push')}
      text={t('A short title and one clear line. It lands on every phone with your app.')}
      guide={<AskAi about="Sending a push notification to my app users" />}
    >
      <div className={styles.composer}>
        <form onSubmit={openConfirmation}>
          <fieldset disabled={isSending || !canChange}>
            <PushFields store={store} draft={fields} onType={type} stats={stats} groups={groups} />
            {result && <SendResult result={result} />}
            <Button type="submit" variant="primary" busy={isStillSending} disabled={!canSend}>
              {isStillSending ? t('Sending…') : t('Review and send')}
            </Button>
          </fieldset>
        </form>
        <PhonePreview
          storeId={store.id}
          appName={storeName}
          title={fields.title}
          body={fields.body}
          imageUrl={isValidImageUrl(draft.imageUrl) ? draft.imageUrl || null : null}
        />
      </div>
      {isConfirming && (
        <Dialog
          title={t('Send this push?')}
          yes={isSending ? t('Sending…') : t('Send now')}
          isBusy={isSending}
          onYes={send}
          onNo={() => setConfirming(false)}
        >
          <p>{groupId === null ? totalReachText(stats.value) : group ? groupReachText(group) : ''}</p>
          <blockquote className={styles.letter} dir="auto">
            {`${draft.title} — ${draft.body}`}
          </blockquote>
        </Dialog>
      )}
    </Card>
  )
}

function SendResult({ result }: { result: PushResult }) {
  switch (result.kind) {
    case 'sent':
      return (
        <Notice tone="ok">
          {t('Sent to {devices}.', { devices: devicesText(result.sent) })}
          {result.failed > 0 && ` ${t('{n} failed; they likely removed the app.', { n: formatCount(result.failed) })}`}
        </Notice>
      )
    case 'failed':
      return <Notice tone="error">{result.error}</Notice>
  }
}

function totalReachText(stats: PushStats | null): string {
  if (!stats) return t('This sends to everyone with your app now.')
  return t('This sends to {devices} now.', { devices: devicesText(stats.deviceCount) })
}

const groupReachText = ({ customerCount, name }: CustomerGroup) =>
  t('This sends to {customers} in “{group}” now.', { customers: customersText(customerCount), group: name })
