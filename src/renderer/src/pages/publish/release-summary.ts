import type { MobilePlatform } from '#window/controls'
import { isSubmissionAtStage, newestFirst, type Submission } from '#window/release'
import type { AppleAppVersion, SubmittedAppVersion } from '#window/status'
import type { BuildRecord } from '../../builds/build-record'
import { isInAppleReview } from '../../release/apple-states'

/** A value, `none` if there definitely is none, or `unknown` if the data has not loaded. */
export type MaybeUnknown<Value> = Value | 'none' | 'unknown'

/** The latest build, and the live and pending versions of an app on one platform. */
export interface ReleaseSummary {
  /** The newest finished build. */
  latest: MaybeUnknown<BuildRecord>
  /** The version that customers get now. */
  live: MaybeUnknown<SubmittedAppVersion>
  /** The version that Apple is reviewing, or that only testers have on Google Play. */
  pending: MaybeUnknown<SubmittedAppVersion>
  /** Whether the newest finished build was submitted, and with what result. */
  latestSent: { kind: 'unknown' } | { kind: 'none' } | { kind: 'sending' | 'sent' | 'failed'; submission: Submission }
}

interface SummaryInput {
  /** Builds for the platform, newest first. Like `submissions`, null until loaded. */
  builds: readonly BuildRecord[] | null
  submissions: readonly Submission[] | null
}

/** Summarises an app's App Store releases. `versions` is sorted newest first, and empty if Apple has no such app. */
export function getAppStoreSummary(input: SummaryInput, versions: readonly AppleAppVersion[] | null): ReleaseSummary {
  const findVersion = (isWanted: (state: string) => boolean): MaybeUnknown<SubmittedAppVersion> =>
    versions === null ? 'unknown' : (versions.find(({ state }) => isWanted(state)) ?? 'none')
  return {
    ...findLatestSubmission(input),
    live: findVersion((state) => state === 'READY_FOR_SALE'),
    pending: findVersion(isInAppleReview),
  }
}

/** A live version that was not submitted through Tessaly, so its number is unknown. */
const VERSION_WITHOUT_NUMBER = { version: '', build: '' }

/** Summarises an app's Google Play releases. `isLive` is also true for an app that was released in the Play Console. */
export function getGooglePlaySummary(input: SummaryInput, isLive: boolean | null): ReleaseSummary {
  const latest = findLatestSubmission(input)
  if (input.submissions === null) {
    return { ...latest, live: isLive ? VERSION_WITHOUT_NUMBER : 'unknown', pending: 'unknown' }
  }
  const sent = newestFirst(input.submissions).filter(({ status }) => isSubmissionAtStage(status, 'sent'))
  const production = sent.find(({ trackName }) => trackName === 'production')
  const testing = sent.find(({ trackName }) => trackName !== 'production')
  // A test version is only pending until customers get a newer one.
  const isTestingPending =
    testing !== undefined && (!production || toTimestamp(testing.triggeredAt) > toTimestamp(production.triggeredAt))
  return {
    ...latest,
    live: production ? toPlatformVersion(production) : getLiveWithoutSubmission(isLive),
    pending: isTestingPending ? toPlatformVersion(testing) : 'none',
  }
}

/** Returns the live version of an app that has no successful production submission. */
function getLiveWithoutSubmission(isLive: boolean | null): MaybeUnknown<SubmittedAppVersion> {
  if (isLive === null) return 'unknown'
  return isLive ? VERSION_WITHOUT_NUMBER : 'none'
}

/** Returns the track for one-click submissions: that of the last successful submission, or internal testing. */
export function defaultTrack(submissions: readonly Submission[]): string {
  const last = newestFirst(submissions).find(
    ({ status, trackName }) => isSubmissionAtStage(status, 'sent') && trackName,
  )
  return last?.trackName ?? 'internal'
}

/** Returns the finished builds that can be submitted to the platform, newest first. */
export function getSubmittableBuilds(builds: readonly BuildRecord[], platform: MobilePlatform): BuildRecord[] {
  return builds
    .filter((build) => build.platform === platform && build.status === 'SUCCESS' && build.profile !== 'production-apk')
    .sort((a, b) => toTimestamp(b.completedAt ?? b.createdAt) - toTimestamp(a.completedAt ?? a.createdAt))
}

/** Returns the newest build and its submission status. Once submitted, a build stays `sent`, even if a retry fails. */
function findLatestSubmission({ builds, submissions }: SummaryInput): Pick<ReleaseSummary, 'latest' | 'latestSent'> {
  const latest = builds === null ? 'unknown' : (builds[0] ?? 'none')
  if (latest === 'none') return { latest, latestSent: { kind: 'none' } }
  if (latest === 'unknown' || submissions === null) return { latest, latestSent: { kind: 'unknown' } }
  const latestSubmissions = newestFirst(submissions).filter(({ buildId }) => buildId === latest.id)
  for (const kind of ['sending', 'sent'] as const) {
    const submission = latestSubmissions.find(({ status }) => isSubmissionAtStage(status, kind))
    if (submission) return { latest, latestSent: { kind, submission } }
  }
  const [submission] = latestSubmissions
  return { latest, latestSent: submission ? { kind: 'failed', submission } : { kind: 'none' } }
}

function toPlatformVersion({ build, trackName }: Submission): SubmittedAppVersion {
  return { version: build.versionName, build: build.versionCode, track: trackName }
}

/** Returns a time in milliseconds; 0 if missing or invalid, so that it sorts as the oldest. */
function toTimestamp(time: string | null | undefined): number {
  return Date.parse(time ?? '') || 0
}
