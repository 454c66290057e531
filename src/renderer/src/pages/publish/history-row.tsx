import { useId, useState } from 'react'
import { t, tr } from '#i18n/translate'
import { type JsonRecord, nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import { AskAi } from '#window/chat'
import { Button, ExternalLink, Notice, Pill, Skeleton } from '#window/controls'
import { createTasksHook, fetchFromService, usePolling } from '#window/data'
import { describeFailure, HelpText, requestHelp } from '#window/help'
import { isSubmissionAtStage, type Submission, submissionLabel } from '#window/release'
import { getLogTail } from '../../builds/log-tail'
import { storeName } from '../../platform-names'
import { useCanEditStore } from '../../stores/store-context'
import { formatDateTime, useNow, when } from '../../times'
import styles from './history-row.module.css'
import { trackLabel, versionOf } from './platform-states'
import { cancelSubmission } from './submit-build'

const LOGS_POLL_MS = 10_000
const TAIL_LINES = 15

/** Running cancellations, keyed by submission id, with the error of the last attempt. */
const useCancelTasks = createTasksHook<string>()

interface HistoryRowProps {
  appId: string
  submission: Submission
  /** Reloads the submissions, and resolves once they have loaded. */
  onChanged: () => Promise<void>
}

/** A submission in the history: its status, its logs, and help if it failed. */
export function HistoryRow({ appId, submission, onChanged }: HistoryRowProps) {
  const { id, status, trackName, triggeredAt, completedAt, errorMessage, build } = submission
  const logsId = useId()
  const now = useNow()
  const mayChange = useCanEditStore()
  const [isOpen, setOpen] = useState(false)
  const { busy, outcome: cancelError, run } = useCancelTasks(id)
  const isCancelling = busy.length > 0
  const isInProgress = isSubmissionAtStage(status, 'sending')
  /** The logs, or the error if they could not be loaded; null until the row is opened. */
  const [logs, setLogs] = useState<LoadedLogs | null>(null)
  const { text, tone } = submissionLabel(status)

  const loadLogs = () =>
    fetchFromService(`/submissions/${id}/eas-logs`).then(
      (response) => setLogs({ value: parseLogs(recordOrEmpty(response)), error: null }),
      ({ message }: Error) => setLogs({ value: null, error: message }),
    )
  usePolling(loadLogs, isOpen && isInProgress ? LOGS_POLL_MS : null)

  function toggleLogs() {
    setOpen(!isOpen)
    if (!logs) void loadLogs()
  }

  const cancel = () =>
    run('cancel', async () => {
      const result = await cancelSubmission(appId, id)
      if (!result.ok) return result.error
      void onChanged()
      return null
    })

  return (
    <li className={styles.row} data-tone={tone}>
      <div className={styles.main}>
        <strong>{versionOf(build)}</strong>
        <Pill tone={tone}>{tr(text)}</Pill>
        <p>
          {trackName && <span>{trackLabel(trackName)}</span>}
          <time title={formatDateTime(triggeredAt) || undefined}>{when(completedAt ?? triggeredAt, now)}</time>
        </p>
        <div className={styles.actions}>
          {status === 'QUEUED' && (
            <Button size="small" busy={isCancelling} disabled={!mayChange} onClick={cancel}>
              {isCancelling ? t('Cancelling…') : t('Cancel')}
            </Button>
          )}
          <Button
            variant="quiet"
            size="small"
            aria-expanded={isOpen}
            aria-controls={isOpen ? logsId : undefined}
            onClick={toggleLogs}
          >
            {isOpen ? t('Hide logs') : t('Logs')}
          </Button>
        </div>
      </div>
      {tone === 'bad' && errorMessage && (
        <Notice tone="error">
          <bdi>{errorMessage}</bdi>
        </Notice>
      )}
      {cancelError !== null && <Notice tone="error">{cancelError}</Notice>}
      {tone === 'bad' && (
        <SubmissionHelp submission={submission} logTail={getLogTail(logs?.value?.text ?? '', TAIL_LINES)} />
      )}
      {isOpen && (
        <div id={logsId} className={styles.logs}>
          {!logs && <Skeleton lines={2} label={t('Fetching logs…')} />}
          {logs && (logs.error === null ? <Logs logs={logs.value} /> : <Notice tone="error">{logs.error}</Notice>)}
        </div>
      )}
    </li>
  )
}

interface SubmissionLogs {
  text: string | null
  /** Shown in place of `text` if there is no log. */
  message: string | null
  /** Why the log is incomplete. */
  error: string | null
  expoUrl: string | null
}

interface LoadedLogs {
  /** Null if the submission has no logs. */
  value: SubmissionLogs | null
  error: string | null
}

/** Returns null if the submission has no logs. */
function parseLogs({ available, logs, message, error, expoLogsUrl }: JsonRecord): SubmissionLogs | null {
  if (available !== true) return null
  return {
    text: nonEmptyStringOrNull(logs),
    message: nonEmptyStringOrNull(message),
    error: nonEmptyStringOrNull(error),
    expoUrl: nonEmptyStringOrNull(expoLogsUrl),
  }
}

function Logs({ logs }: { logs: SubmissionLogs | null }) {
  if (!logs) return <p>{t('Logs are not available for this submission.')}</p>
  const { text, message, error, expoUrl } = logs
  return (
    <>
      {!text && message && <p>{message}</p>}
      {error && <p data-tone="bad">{error}</p>}
      {text && (
        <pre data-selectable="" dir="ltr">
          {text}
        </pre>
      )}
      {expoUrl && <ExternalLink href={expoUrl}>{t('Open Expo')}</ExternalLink>}
    </>
  )
}

/** Offers help with a failed submission, from the assistant or the Tessaly team. */
function SubmissionHelp({ submission, logTail }: { submission: Submission; logTail: string }) {
  const { id, buildId, platform, status, trackName, triggeredAt, errorMessage, build } = submission
  const store = storeName(platform)
  const version = versionOf(build)
  const logContext = logTail ? ` Last log lines:\n${logTail}` : ''

  function getHelp() {
    const details = [
      ['Submission id', id],
      ['Build id', buildId],
      ['Platform', platform],
      ['Version', version],
      ['Track', trackName],
      ['Status', status],
      ['Error', errorMessage],
      ['Sent at', triggeredAt],
    ] as const
    requestHelp({
      subject: t('Submission to {store} failed · {id}', { store, id: id.slice(0, 8) }),
      details: describeFailure(details, logTail),
    })
  }

  return (
    <HelpText
      text={t("We've received the logs automatically and are looking into it. Need us sooner?")}
      guide={
        <AskAi
          about={`Why my ${store} submission failed and what to do`}
          context={`Submission ${id} (${platform}, ${version}) is ${status}. Error: ${errorMessage ?? 'none given'}.${logContext}`}
          label={t('Ask the assistant why this failed')}
        />
      }
    >
      <Button variant="link" size="small" onClick={getHelp}>
        {t('Get help with this')}
      </Button>
    </HelpText>
  )
}
