import type { ReactNode } from 'react'
import { t, tr } from '#i18n/translate'
import { BidiText, Button, ExternalLink, StatusDot, type StatusTone } from '#window/controls'
import { type QueryState, useManualRefresh } from '#window/data'
import { isSubmissionAtStage, type Submission } from '#window/release'
import type { AppStoreStatus, SubmittedAppVersion } from '#window/status'
import { appConfig } from '../../app-config'
import { getAppleStateLabel } from './apple-states'
import { trackLabel } from './platform-states'
import styles from './platform-status.module.css'
import type { GooglePlaySetup } from './publish-data'

interface StatusContent {
  headline: string
  tone?: StatusTone
  version?: string | null
  sub?: string | null
  /** A link for the next step. */
  action?: ReactNode
}

interface PlatformStatusProps<Status> {
  status: QueryState<Status>
  onRefresh: () => Promise<unknown>
}

/** Shows the newest App Store version and its review status. */
export function AppleStatus({ status, onRefresh }: PlatformStatusProps<AppStoreStatus>) {
  return <StatusLine state={status} onRefresh={onRefresh} {...getAppleStatus(status)} />
}

interface PlayStatusProps extends PlatformStatusProps<GooglePlaySetup> {
  /** Submissions to Google Play, newest first; null until loaded. */
  submissions: Submission[] | null
  /** The version that customers get from Google Play. */
  live: SubmittedAppVersion | null
}

/** Shows whether the app is live on Google Play, or the result of the last submission. */
export function PlayStatus({ status, submissions, live, onRefresh }: PlayStatusProps) {
  return <StatusLine state={status} onRefresh={onRefresh} {...getPlayStatus(status, submissions, live)} />
}

interface StatusLineProps extends StatusContent {
  state: QueryState<unknown>
  onRefresh: () => Promise<unknown>
}

function StatusLine({ state, onRefresh, headline, tone, version, sub, action }: StatusLineProps) {
  const { isReloading, reload } = useManualRefresh(state, onRefresh)
  return (
    <div className={styles.status} data-tone={tone}>
      <StatusDot tone={tone} />
      <div className={styles.words}>
        <p>
          {version && <strong>{t('Version {version}', { version })}</strong>}
          <span>{headline}</span>
        </p>
        {sub && (
          <p className={styles.sub} data-selectable="">
            <BidiText>{sub}</BidiText>
          </p>
        )}
        {action}
      </div>
      {state.kind !== 'loading' && (
        <Button variant="link" size="small" title={t('Check again')} busy={isReloading} onClick={reload}>
          {t('Refresh')}
        </Button>
      )}
    </div>
  )
}

function getAppleStatus({ kind, value, error }: QueryState<AppStoreStatus>): StatusContent {
  if (kind === 'loading') return { headline: t('Checking with Apple…'), tone: 'busy' }
  if (error !== null) return { headline: t('Could not reach App Store Connect'), sub: error, tone: 'bad' }
  if (!value.configured) {
    const sub = value.hasKey
      ? t('Your App Store Connect key is saved, but Apple has no app record for this bundle yet.')
      : t('Link your App Store Connect key below to see and publish this app.')
    return { headline: t('Not set up yet'), sub }
  }
  if (value.versions === null) {
    // Use the title from App health, which shows the same problem on this page.
    const headline = value.problem ? tr(value.problem.title) : t('Could not reach App Store Connect')
    return { headline, sub: value.error, tone: 'bad' }
  }
  const [newest] = value.versions
  if (!newest) {
    return {
      headline: t('Connected to App Store Connect'),
      sub: t('No version on Apple yet. Send a build below to start.'),
    }
  }
  const { text, tone } = getAppleStateLabel(newest.state)
  const content = { headline: tr(text), tone, version: newest.version }
  if (tone === 'bad') {
    return {
      ...content,
      sub: t('Apple explains the reason in App Store Connect under App Review. Fix it, then send a new build.'),
      action: (
        <ExternalLink href={`${appConfig.TSL_APP_STORE_CONNECT_URL}/apps`}>{t('Open App Store Connect')}</ExternalLink>
      ),
    }
  }
  const live = value.versions.find((version) => version !== newest && version.state === 'READY_FOR_SALE')
  const sub = live?.version
    ? t('Version {version} is live on the App Store meanwhile.', { version: live.version })
    : value.error
  return { ...content, sub }
}

function getPlayStatus(
  { kind, value, error }: QueryState<GooglePlaySetup>,
  submissions: Submission[] | null,
  live: SubmittedAppVersion | null,
): StatusContent {
  if (kind === 'loading') return { headline: t('Checking with Google…'), tone: 'busy' }
  if (error !== null) return { headline: t('Could not check Google Play'), sub: error, tone: 'bad' }
  // The last submission may have failed, or may only be for testers, so prefer the version that is known to be live.
  const liveVersion = value.firstReleaseDone && live?.version
  return {
    version: liveVersion || submissions?.[0]?.build.versionName,
    ...getPlayReleaseStatus(value, submissions),
  }
}

function getPlayReleaseStatus(setup: GooglePlaySetup, submissions: Submission[] | null): StatusContent {
  if (setup.unavailable) {
    return {
      headline: t('Google Play did not answer'),
      sub: t('We could not read your Play Console right now. Try again in a minute.'),
    }
  }
  if (!setup.connected) {
    return { headline: t('Not set up yet'), sub: t('Connect Google Play below to see and publish this app.') }
  }
  if (setup.firstReleaseDone) {
    return {
      headline: t('Live on Google Play'),
      sub: setup.publishLabel ?? t('Every future release goes out from here — no Play Console needed.'),
      tone: 'ok',
    }
  }
  // Until the submissions have loaded, don't claim that nothing was sent.
  if (submissions === null) return { headline: t('Connected') }
  const [newest] = submissions
  if (newest) return getSubmissionStatus(newest)
  return { headline: t('Connected — nothing sent yet'), sub: getSetupHint(setup.needsYou) }
}

/** Says how to get the app onto Google Play. `stepCount` is the number of setup steps left for the merchant. */
function getSetupHint(stepCount: number | null): string {
  if (!stepCount) return t('Send a build below to put it on Google Play.')
  return stepCount === 1
    ? t('1 setup step still needs you; see Store setup below.')
    : t('{n} setup steps still need you; see Store setup below.', { n: stepCount })
}

function getSubmissionStatus({ status, trackName, errorMessage }: Submission): StatusContent {
  const track = trackName && trackLabel(trackName)
  if (isSubmissionAtStage(status, 'sent')) {
    return {
      headline: track ? t('On Google Play · {track}', { track }) : t('Sent to Google Play'),
      sub:
        trackName === 'production'
          ? t('Google reviews new production releases; it usually takes a few hours to a few days.')
          : t('Testers on that track get it from the Play Store.'),
      tone: 'ok',
    }
  }
  if (isSubmissionAtStage(status, 'sending')) {
    return { headline: track ? t('Sending to {track}…', { track }) : t('Sending to Google Play…'), tone: 'busy' }
  }
  if (status !== 'REJECTED' && status !== 'FAILED') return { headline: t('Connected') }
  return {
    headline: status === 'REJECTED' ? t('Rejected — see why') : t('Last send failed'),
    sub: errorMessage ?? t('Open the logs in the history below for details.'),
    tone: 'bad',
  }
}
