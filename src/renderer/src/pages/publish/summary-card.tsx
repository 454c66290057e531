import { type ReactNode, useState } from 'react'
import { t, tr } from '#i18n/translate'
import { Button, DotSeparatedList, StatusDot, type StatusTone } from '#window/controls'
import { submissionLabel } from '#window/release'
import type { SubmittedAppVersion } from '#window/status'
import { useCanEditStore } from '../../stores/store-context'
import { useNow, when } from '../../times'
import { getAppleStateLabel } from './apple-states'
import { ConfirmSubmission } from './confirm-submission'
import type { PlatformReleaseState } from './platform-release'
import { storeVersionText, trackLabel, versionOf } from './platform-states'
import { defaultTrack, type ReleaseSummary } from './release-summary'
import { type SubmissionRequest, useSubmitBuild } from './submit-build'
import styles from './summary-card.module.css'

/** Shows the latest, live and pending versions of an app on one platform, with a button to submit the latest build. */
export function SummaryCard({ release }: { release: PlatformReleaseState }) {
  const { appId, platform, builds, summary, submissions, isStoreStatusLoaded, inFlight } = release
  const now = useNow()
  const mayChange = useCanEditStore()
  const [unconfirmed, setUnconfirmed] = useState<SubmissionRequest | null>(null)
  const { latest, live, pending, latestSent } = summary
  const { isSending, error, submit, clearError } = useSubmitBuild(platform)
  const canSend = latest !== null && (latestSent.kind === 'none' || latestSent.kind === 'failed')

  function openConfirmation() {
    if (!latest) return
    clearError()
    const trackName = platform === 'IOS' ? null : defaultTrack(submissions.value ?? [])
    setUnconfirmed({ appId, platform, build: latest, trackName, releaseNotes: '' })
  }

  async function send(request: SubmissionRequest) {
    if (await submit(request)) setUnconfirmed(null)
  }

  const status = getSubmissionStatus(summary, now)
  // Until the data has loaded, don't claim that there is no build or version.
  const noBuildText = builds.value ? t('No finished build yet') : '—'
  const notLiveText = isStoreStatusLoaded ? t('Not live yet') : '—'
  const isPendingKnown = platform === 'IOS' ? isStoreStatusLoaded : submissions.value !== null
  const nothingPending = platform === 'IOS' ? t('Nothing in review') : t('Nothing with testers')
  const nothingPendingText = isPendingKnown ? nothingPending : '—'
  return (
    <section aria-label={t('At a glance')} className={styles.summary}>
      <dl>
        <Row label={t('Latest build')}>
          {latest ? (
            <DotSeparatedList
              items={[
                <strong key="version">{versionOf(latest)}</strong>,
                when(latest.completedAt ?? latest.createdAt, now),
              ]}
            />
          ) : (
            noBuildText
          )}
        </Row>
        <Row label={t('Live now')}>{live ? <strong>{storeVersionText(live)}</strong> : notLiveText}</Row>
        <Row label={platform === 'IOS' ? t('In review') : t('With testers')}>
          {pending ? (
            <DotSeparatedList
              items={[<strong key="version">{storeVersionText(pending)}</strong>, describePending(pending)]}
            />
          ) : (
            nothingPendingText
          )}
        </Row>
        <Row
          label={t('Latest build sent?')}
          action={
            canSend &&
            !unconfirmed && (
              <Button variant="primary" size="small" disabled={!mayChange || inFlight} onClick={openConfirmation}>
                {t('Send this build')}
              </Button>
            )
          }
        >
          <span className={styles.sent} data-tone={status.tone}>
            {status.tone && <StatusDot tone={status.tone} />}
            {status.text}
          </span>
        </Row>
      </dl>
      {canSend && inFlight && (
        <p className={styles.wait}>{t('A submission is already on its way. Wait for it to finish.')}</p>
      )}
      {canSend && unconfirmed && (
        <ConfirmSubmission
          request={unconfirmed}
          label={t('Send this build')}
          isSending={isSending}
          error={error}
          onYes={() => send(unconfirmed)}
          onNo={() => setUnconfirmed(null)}
        />
      )}
    </section>
  )
}

function Row({ label, action, children }: { label: string; action?: ReactNode; children: ReactNode }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd>
        <span>{children}</span>
        {action}
      </dd>
    </div>
  )
}

function describePending({ state, track }: SubmittedAppVersion): string | null {
  if (state !== undefined) return tr(getAppleStateLabel(state).text)
  return track ? trackLabel(track) : null
}

function getSubmissionStatus({ latest, latestSent }: ReleaseSummary, now: number): { text: string; tone?: StatusTone } {
  if (!latest || latestSent.kind === 'unknown') return { text: '—' }
  if (latestSent.kind === 'sending') return { text: t('Sending now…'), tone: 'busy' }
  if (latestSent.kind === 'none') return { text: t('Not sent yet'), tone: 'warn' }
  const { status, trackName, triggeredAt } = latestSent.submission
  if (latestSent.kind === 'failed') {
    return { text: t('Not sent. Last try: {status}', { status: submissionLabel(status).text }), tone: 'bad' }
  }
  const time = when(triggeredAt, now)
  const text = trackName
    ? t('Sent to {track} {when}', { track: trackLabel(trackName), when: time })
    : t('Sent {when}', { when: time })
  return { text, tone: 'ok' }
}
