import { t } from '#i18n/translate'
import { isUpdatePublishing } from '#shared/builds'
import { AskAi, ReportFailure, useChat, useRunningReplyLocation } from '#window/chat'
import { Button, Card, DoneFold, DotSeparatedList, Notice, Pill } from '#window/controls'
import { HelpText } from '#window/help'
import { useCurrentStoreId } from '../../stores/store-context'
import { timeAgo, useNow } from '../../times'
import { LiveOta } from './live-ota'
import shared from './push-ota.module.css'
import styles from './sent-updates.module.css'
import { type OtaUpdate, otaLabel } from './update-data'

const RECENT_COUNT = 3

interface SentUpdatesProps {
  appId: string
  updates: OtaUpdate[]
  /** Called when a running update has ended. */
  onEnded: () => void
}

/** Lists the updates sent to customers, newest first. */
export function SentUpdates({ appId, updates, onEnded }: SentUpdatesProps) {
  const now = useNow()
  const [newest] = updates
  if (!newest) return null
  const hasFailed = newest.status === 'FAILED'
  const earlier = updates.slice(RECENT_COUNT)
  const renderRow = (update: OtaUpdate) => (
    <UpdateRow key={update.id} update={update} appId={appId} now={now} onEnded={onEnded} />
  )
  return (
    <Card
      title={t('Sent updates')}
      action={hasFailed && <AskWhyFailed />}
      guide={
        !hasFailed && <AskAi about="Over-the-air updates: design changes sent to installed apps without a new build" />
      }
    >
      <div className={shared.stack}>
        <ul className={styles.rows}>{updates.slice(0, RECENT_COUNT).map(renderRow)}</ul>
        <DoneFold
          count={earlier.length}
          label={earlier.length === 1 ? t('1 earlier update') : t('{n} earlier updates', { n: earlier.length })}
        >
          <ul className={styles.rows}>{earlier.map(renderRow)}</ul>
        </DoneFold>
      </div>
    </Card>
  )
}

function AskWhyFailed() {
  const [storeId] = useCurrentStoreId()
  const { ask } = useChat()
  // Disable the button while the assistant replies for another store: the request would be lost.
  const isElsewhere = useRunningReplyLocation(storeId) === 'elsewhere'
  const request = t('Why did my last update fail? Find out and tell me how to fix it.')
  return (
    <Button
      size="small"
      icon="sparkle"
      disabled={isElsewhere}
      onClick={() => ask(storeId, request, t('Why did my last update fail?'))}
    >
      {t('Why did it fail?')}
    </Button>
  )
}

interface UpdateRowProps {
  update: OtaUpdate
  appId: string
  now: number
  onEnded: () => void
}

function UpdateRow({ update, appId, now, onEnded }: UpdateRowProps) {
  const { status, channel, runtimeVersion, publishedAt, triggeredAt, errorMessage } = update
  const { text, tone } = otaLabel(status)
  const details = [
    channel,
    runtimeVersion && t('runtime {v}', { v: runtimeVersion }),
    timeAgo(publishedAt ?? triggeredAt, now),
  ]
  return (
    <li className={styles.row}>
      <div className={styles.rowHead}>
        <div>
          <p>
            <bdi>{update.message ?? update.type?.toLowerCase().replaceAll('_', ' ') ?? t('Update')}</bdi>
          </p>
          <p className={shared.quiet}>
            <DotSeparatedList items={details} />
          </p>
        </div>
        <Pill tone={tone}>{text}</Pill>
      </div>
      {errorMessage && <Notice tone="error">{errorMessage}</Notice>}
      {status === 'FAILED' && (
        <HelpText text={t('Something went wrong sending this update.')}>
          <ReportFailure what={t('an update failed to send')} context={describeFailedUpdate(update)} />
        </HelpText>
      )}
      {isUpdatePublishing(update) && <LiveOta appId={appId} listed={update} onEnded={onEnded} />}
    </li>
  )
}

/** Describes a failed update for the assistant. */
function describeFailedUpdate({ id, channel, runtimeVersion, errorMessage }: OtaUpdate): string {
  const target = `${channel ?? 'production'}${runtimeVersion ? `, runtime ${runtimeVersion}` : ''}`
  return `OTA update ${id} (${target}) failed. Error: ${errorMessage ?? 'none given'}.`
}
