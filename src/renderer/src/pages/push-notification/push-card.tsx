import { type FormEvent, useId, useState } from 'react'
import type { StoreSummary } from '#shared/account'
import { AskAi } from '../../chat'
import { Button, Card, Dialog, Notice, ReadFailure, TextArea, TextField } from '../../controls'
import { factLine, t } from '../../i18n/translate'
import { createDrafts, type Known } from '../../reading'
import { customersText, devicesText, formatCount } from './formats'
import { PhonePreview } from './phone-preview'
import { PillChoice } from './pill-choice'
import styles from './push-card.module.css'
import { type CustomerGroup, customerGroups, type PushStats } from './push-notification-data'
import { type PushLetter, type PushOutcome, type PushResult, sendPush, usePushWorks } from './send-push'

const MOST_TITLE = 60
const MOST_BODY = 180
const IMAGE = /^https:\/\/\S+$/i
const LINK = /^https?:\/\/\S+$/i
const EMPTY = { title: '', body: '', imageUrl: '', link: '' }

const useTyped = createDrafts<PushLetter>({ ...EMPTY, groupId: null })

interface PushCardProps {
  store: StoreSummary
  storeName: string
  canChange: boolean
  stats: Known<PushStats>
  groups: Known<CustomerGroup[]>
  onOutcome: (outcome: PushOutcome) => void
}

/** Where the merchant writes a push, sees it on a phone, and sends it after one more look. */
export function PushCard({ store, storeName, canChange, stats, groups, onOutcome }: PushCardProps) {
  const id = useId()
  const { busy, outcome: result, run } = usePushWorks(store.id)
  const isSending = busy.length > 0
  const [typed, setTyped] = useTyped(store.id)
  const { groupId } = typed
  const [isOpen, setOpen] = useState(typed.imageUrl !== '' || typed.link !== '')
  const [isAsking, setAsking] = useState(false)

  const letter = {
    title: typed.title.trim(),
    body: typed.body.trim(),
    imageUrl: typed.imageUrl.trim(),
    link: typed.link.trim(),
    groupId,
  }
  const isImageFine = letter.imageUrl === '' || IMAGE.test(letter.imageUrl)
  const isLinkFine = letter.link === '' || LINK.test(letter.link)
  const group = groups.value?.find((entry) => entry.id === groupId)
  const hasAudience = groupId === null || group !== undefined
  const canSend =
    canChange && letter.title !== '' && letter.body !== '' && isImageFine && isLinkFine && hasAudience && !isSending

  /** The merchant did not wait for the end. */
  const isLeft = isSending && !isAsking

  const type = (change: Partial<PushLetter>) => setTyped((now) => ({ ...now, ...change }))

  function ask(event: FormEvent) {
    event.preventDefault()
    if (canSend) setAsking(true)
  }

  async function send() {
    const sent = await run('push', () => sendPush(store.id, letter))
    setAsking(false)
    if (sent.kind !== 'sent') return
    const { title, body } = letter
    onOutcome({ sentAt: Date.now(), title, body, toGroup: groupId !== null, unreachable: sent.unreachable })
    void window.tessly.app.track('push_sent', { count: sent.sent })
    type(EMPTY)
  }

  return (
    <Card
      title={t('Send a push')}
      text={t('A short title and one clear line. It lands on every phone with your app.')}
      action={<AskAi about="Sending a push notification to my app users" />}
    >
      <div className={styles.composer}>
        <form onSubmit={ask}>
          <fieldset disabled={isSending || !canChange}>
            <div className={styles.field}>
              <label htmlFor={`${id}-title`}>{t('Title')}</label>
              <span className={styles.count}>{`${typed.title.length}/${MOST_TITLE}`}</span>
              <TextField
                id={`${id}-title`}
                maxLength={MOST_TITLE}
                placeholder={t('Weekend sale is on')}
                value={typed.title}
                onChange={(event) => type({ title: event.target.value })}
              />
            </div>
            <div className={styles.field}>
              <label htmlFor={`${id}-body`}>{t('Message')}</label>
              <span className={styles.count}>{`${typed.body.length}/${MOST_BODY}`}</span>
              <TextArea
                id={`${id}-body`}
                rows={3}
                maxLength={MOST_BODY}
                placeholder={t('20% off everything until Sunday night. Tap to shop.')}
                value={typed.body}
                onChange={(event) => type({ body: event.target.value })}
              />
            </div>
            <div className={styles.field}>
              <span className={styles.label}>{t('Audience')}</span>
              <PillChoice
                label={t('Audience')}
                options={[
                  { id: null, label: factLine([t('Everyone'), ...countOf(stats.value?.deviceCount)]) },
                  ...(groups.value ?? []).map(({ id, name, description, customerCount }) => ({
                    id,
                    label: factLine([name, formatCount(customerCount)]),
                    hint: description,
                  })),
                ]}
                value={groupId}
                onChange={(id) => type({ groupId: id })}
              />
              {groups.kind === 'failed' && (
                <ReadFailure
                  error={groups.error}
                  missing={t('Customer groups could not be loaded.')}
                  onTryAgain={() => customerGroups.refresh(store.id)}
                />
              )}
              {groups.value?.length === 0 && (
                <p>{t('Make customer groups on the Tessaly dashboard to target a segment.')}</p>
              )}
            </div>
            <Button look="link" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
              {isOpen ? t('Fewer options') : t('Add an image or link')}
            </Button>
            {isOpen && (
              <>
                <div className={styles.field}>
                  <label htmlFor={`${id}-image`}>{t('Image (https)')}</label>
                  <TextField
                    id={`${id}-image`}
                    spellCheck={false}
                    dir="ltr"
                    placeholder={`${siteOf(store)}/sale.jpg`}
                    aria-invalid={!isImageFine}
                    value={typed.imageUrl}
                    onChange={(event) => type({ imageUrl: event.target.value })}
                  />
                  {!isImageFine && <p data-wrong="">{t('Images must start with https://.')}</p>}
                </div>
                <div className={styles.field}>
                  <label htmlFor={`${id}-link`}>{t('Opens this link when tapped')}</label>
                  <TextField
                    id={`${id}-link`}
                    spellCheck={false}
                    dir="ltr"
                    placeholder={`${siteOf(store)}/sale`}
                    aria-invalid={!isLinkFine}
                    value={typed.link}
                    onChange={(event) => type({ link: event.target.value })}
                  />
                  {!isLinkFine && <p data-wrong="">{t('Enter a full web address.')}</p>}
                </div>
              </>
            )}
            {result && <SendResult result={result} />}
            <Button type="submit" look="primary" busy={isLeft} disabled={!canSend}>
              {isLeft ? t('Sending…') : t('Review and send')}
            </Button>
          </fieldset>
        </form>
        <PhonePreview
          storeId={store.id}
          appName={storeName}
          title={typed.title}
          body={typed.body}
          imageUrl={isImageFine ? letter.imageUrl || null : null}
        />
      </div>
      {isAsking && (
        <Dialog
          title={t('Send this push?')}
          yes={isSending ? t('Sending…') : t('Send now')}
          isBusy={isSending}
          onYes={send}
          onNo={() => setAsking(false)}
        >
          <p>{groupId === null ? reachOfAll(stats.value) : group ? reachOf(group) : ''}</p>
          <blockquote className={styles.letter} dir="auto">
            {`${letter.title} — ${letter.body}`}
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

function reachOfAll(stats: PushStats | null): string {
  if (!stats) return t('This sends to everyone with your app now.')
  return t('This sends to {devices} now.', { devices: devicesText(stats.deviceCount) })
}

const reachOf = ({ customerCount, name }: CustomerGroup) =>
  t('This sends to {customers} in “{group}” now.', { customers: customersText(customerCount), group: name })

const countOf = (count: number | undefined): string[] => (count === undefined ? [] : [formatCount(count)])

/** Where the store's own pictures and pages are, for the examples. */
const siteOf = ({ url }: StoreSummary) => (url ?? 'https://example.com').replace(/^http:/, 'https:').replace(/\/$/, '')
