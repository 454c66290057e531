import { type FormEvent, useState } from 'react'
import { t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { AskAi } from '#window/chat'
import { Button, Card, Dialog, Notice } from '#window/controls'
import type { QueryState } from '#window/data'
import { customersText, devicesText, formatCount } from './formats'
import { PhonePreview } from './phone-preview'
import styles from './push-card.module.css'
import { isValidImageUrl, isValidLink, PushFields } from './push-fields'
import { type CustomerGroup, type PushStats, pushStatsQuery, sentPushesQuery } from './push-notification-data'
import { type LastPush, type PushMessage, type PushResult, sendPush } from './send-push'

const EMPTY = { title: '', body: '', imageUrl: '', link: '' }

interface PushCardProps {
  store: StoreSummary
  storeName: string
  canChange: boolean
  stats: QueryState<PushStats>
  groups: QueryState<CustomerGroup[]>
  onOutcome: (push: LastPush) => void
}

/** The form to write a push notification, with a preview and a confirmation. */
export function PushCard({ store, storeName, canChange, stats, groups, onOutcome }: PushCardProps) {
  const [isSending, setSending] = useState(false)
  const [lastResult, setLastResult] = useState<PushResult | null>(null)
  const [draft, setDraft] = useState<PushMessage>({ ...EMPTY, groupId: null })
  const { groupId } = draft
  const [isConfirming, setConfirming] = useState(false)

  const push = {
    title: draft.title.trim(),
    body: draft.body.trim(),
    imageUrl: draft.imageUrl.trim(),
    link: draft.link.trim(),
    groupId,
  }
  const group = groups.value?.find((entry) => entry.id === groupId)
  const hasAudience = groupId === null || group !== undefined
  const isWritten = push.title !== '' && push.body !== '' && isValidImageUrl(push.imageUrl) && isValidLink(push.link)
  const canSend = canChange && isWritten && hasAudience && !isSending

  const changeDraft = (change: Partial<PushMessage>) => setDraft((current) => ({ ...current, ...change }))

  function openConfirmation(event: FormEvent) {
    event.preventDefault()
    if (canSend) setConfirming(true)
  }

  async function send() {
    setSending(true)
    setLastResult(null)
    const result = await sendPush(store.id, push)
    setSending(false)
    setConfirming(false)
    setLastResult(result)
    if (result.kind !== 'sent') return
    const { title, body } = push
    onOutcome({ title, body, unreachable: result.unreachable })
    void window.tessly.app.track('push_sent', { count: result.sent })
    changeDraft(EMPTY)
    void pushStatsQuery.refresh(store.id)
    void sentPushesQuery.refresh(store.id)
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
            <PushFields store={store} draft={draft} onChange={changeDraft} stats={stats} groups={groups} />
            {lastResult && <SendResult result={lastResult} />}
            <Button type="submit" variant="primary" disabled={!canSend}>
              {t('Review and send')}
            </Button>
          </fieldset>
        </form>
        <PhonePreview
          appName={storeName}
          title={draft.title}
          body={draft.body}
          imageUrl={isValidImageUrl(push.imageUrl) ? push.imageUrl || null : null}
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
          <p>
            {groupId === null && totalReachText(stats.value)}
            {group && groupReachText(group)}
          </p>
          <blockquote className={styles.letter} dir="auto">
            {`${push.title} — ${push.body}`}
          </blockquote>
        </Dialog>
      )}
    </Card>
  )
}

function SendResult({ result }: { result: PushResult }) {
  if (result.kind === 'failed') return <Notice tone="error">{result.error}</Notice>
  return (
    <Notice tone="ok">
      {t('Sent to {devices}.', { devices: devicesText(result.sent) })}
      {result.failed > 0 && ` ${t('{n} failed; they likely removed the app.', { n: formatCount(result.failed) })}`}
    </Notice>
  )
}

function totalReachText(stats: PushStats | null): string {
  if (!stats) return t('This sends to everyone with your app now.')
  return t('This sends to {devices} now.', { devices: devicesText(stats.deviceCount) })
}

const groupReachText = ({ customerCount, name }: CustomerGroup) =>
  t('This sends to {customers} in “{group}” now.', { customers: customersText(customerCount), group: name })
