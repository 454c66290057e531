import type { MobilePlatform } from '#window/controls'
import { isSubmissionAtStage, type Submission } from '#window/release'
import type { AppleAppVersion, SubmittedAppVersion } from '#window/status'
import type { BuildRecord } from '../../builds/build-record'
import { isInAppleReview } from './apple-states'

/** The latest build, and the live and pending versions of an app on one platform. Each is null if there is none. */
export interface ReleaseSummary {
  /** The newest finished build. */
  latest: BuildRecord | null
  /** The version that customers get now. */
  live: SubmittedAppVersion | null
  /** The version that Apple is reviewing, or that only testers have on Google Play. */
  pending: SubmittedAppVersion | null
  /** Whether the newest finished build was submitted, and with what result. */
  latestSent: { kind: 'unknown' } | { kind: 'none' } | { kind: 'sending' | 'sent' | 'failed'; submission: Submission }
}

interface SummaryInput {
  platform: MobilePlatform
  /** Finished builds for the platform. */
  builds: readonly BuildRecord[]
  /** Null until loaded. */
  submissions: readonly Submission[] | null
  /** The app's App Store versions, newest first. */
  ascVersions?: readonly AppleAppVersion[] | null
  /** Whether customers can get the app on Google Play, even if it was released in the Play Console. */
  playLive?: boolean
}

/** Summarises an app's releases on one platform. */
export function summarize(input: SummaryInput): ReleaseSummary {
  return {
    ...findLatestSubmission(input),
    ...(input.platform === 'IOS' ? findAppStoreVersions(input) : findGooglePlayVersions(input)),
  }
}

type Versions = Pick<ReleaseSummary, 'live' | 'pending'>

function findAppStoreVersions({ ascVersions }: SummaryInput): Versions {
  return {
    live: ascVersions?.find(({ state }) => state === 'READY_FOR_SALE') ?? null,
    pending: ascVersions?.find(({ state }) => isInAppleReview(state)) ?? null,
  }
}

/** A live version that was not submitted through Tessaly, so its number is unknown. */
const VERSION_WITHOUT_NUMBER = { version: '', build: '' }

function findGooglePlayVersions({ submissions, playLive }: SummaryInput): Versions {
  const sent = newestFirst(submissions ?? [], 'triggeredAt', 'completedAt').filter(({ status }) =>
    isSubmissionAtStage(status, 'sent'),
  )
  const production = sent.find(({ trackName }) => trackName === 'production')
  const testing = sent.find(({ trackName }) => trackName !== 'production')
  // A test version is only pending until customers get a newer one.
  const isTestingPending =
    testing !== undefined && (!production || toTimestamp(testing.triggeredAt) > toTimestamp(production.triggeredAt))
  const liveWithoutSubmission = playLive ? VERSION_WITHOUT_NUMBER : null
  return {
    live: production ? fromSubmission(production) : liveWithoutSubmission,
    pending: isTestingPending ? fromSubmission(testing) : null,
  }
}

/** Returns the track for one-click submissions: that of the last successful submission, or internal testing. */
export function defaultTrack(submissions: readonly Submission[]): string {
  const last = newestFirst(submissions, 'triggeredAt', 'completedAt').find(
    ({ status, trackName }) => isSubmissionAtStage(status, 'sent') && trackName,
  )
  return last?.trackName ?? 'internal'
}

/** Returns the finished builds for the platform, newest first. */
export function getFinishedBuilds(builds: readonly BuildRecord[], platform: MobilePlatform): BuildRecord[] {
  const finishedBuilds = builds.filter((build) => build.platform === platform && build.status === 'SUCCESS')
  return newestFirst(finishedBuilds, 'completedAt', 'createdAt')
}

/** Returns the newest build and its submission status. Once submitted, a build stays `sent`, even if a retry fails. */
function findLatestSubmission({ builds, submissions }: SummaryInput): Pick<ReleaseSummary, 'latest' | 'latestSent'> {
  const [latest = null] = newestFirst(builds, 'completedAt', 'createdAt')
  if (latest === null) return { latest, latestSent: { kind: 'none' } }
  if (submissions === null) return { latest, latestSent: { kind: 'unknown' } }
  const latestSubmissions = newestFirst(submissions, 'triggeredAt', 'completedAt').filter(
    ({ buildId }) => buildId === latest.id,
  )
  for (const kind of ['sending', 'sent'] as const) {
    const submission = latestSubmissions.find(({ status }) => isSubmissionAtStage(status, kind))
    if (submission) return { latest, latestSent: { kind, submission } }
  }
  const [submission] = latestSubmissions
  return { latest, latestSent: submission ? { kind: 'failed', submission } : { kind: 'none' } }
}

function fromSubmission({ build, trackName }: Submission): SubmittedAppVersion {
  return { version: build.versionName, build: build.versionCode, track: trackName }
}

/** Sorts items by a time, or by the `fallback` time if the first one is missing. */
function newestFirst<Name extends string, Item extends Record<Name, string | null>>(
  items: readonly Item[],
  time: Name,
  fallback: Name,
): Item[] {
  const timestampOf = (item: Item) => toTimestamp(item[time] ?? item[fallback])
  return items.toSorted((a, b) => timestampOf(b) - timestampOf(a))
}

/** Returns a time in milliseconds; 0 if missing or invalid, so that it sorts as the oldest. */
function toTimestamp(time: string | null | undefined): number {
  return Date.parse(time ?? '') || 0
}
