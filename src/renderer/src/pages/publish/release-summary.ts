import { isRunningBuild } from '#shared/builds'
import type { Platform } from '#window/controls'
import { hasSubmissionStage, newestFirst, reachesCustomers, type Submission } from '#window/release'
import type { AppleVersion, PlatformVersion } from '#window/status'
import type { BuildRecord } from '../../builds/build-record'
import { isInAppleReview } from '../../release/apple-states'

/** A value, or `none` if there certainly is none, or `unknown` while its data is not loaded. */
export type Fact<Value> = Value | 'none' | 'unknown'

/** The app's status on one platform. */
export interface ReleaseSummary {
  /** The newest finished build. */
  latest: Fact<BuildRecord>
  /** The version that customers get now. */
  live: Fact<PlatformVersion>
  /** The version that Apple reviews, or that Google Play's testers have and customers don't. */
  pending: Fact<PlatformVersion>
  /** Whether the newest finished build was sent, and how that ended. */
  latestSent: { kind: 'unknown' | 'none' } | { kind: 'sending' | 'sent' | 'failed'; submission: Submission }
}

interface SummaryInput {
  /** The builds for the platform, newest first. Like the submissions, null until they are loaded. */
  builds: readonly BuildRecord[] | null
  submissions: readonly Submission[] | null
}

/** `versions` are those in App Store Connect, newest first; empty for an app that Apple doesn't know. */
export function appStoreSummary(input: SummaryInput, versions: readonly AppleVersion[] | null): ReleaseSummary {
  const first = (isWanted: (state: string) => boolean): Fact<PlatformVersion> =>
    versions === null ? 'unknown' : (versions.find(({ state }) => isWanted(state)) ?? 'none')
  return {
    ...sentOf(input),
    live: first((state) => state === 'READY_FOR_SALE'),
    pending: first(isInAppleReview),
  }
}

/** `isLive`: the app has had its first release, from here or from elsewhere. */
export function googlePlaySummary(input: SummaryInput, isLive: boolean | null): ReleaseSummary {
  const sent = newestFirst(input.submissions ?? []).filter(({ status }) => hasSubmissionStage(status, 'sent'))
  const production = sent.find(reachesCustomers)
  const testing = sent.find(({ trackName }) => trackName !== 'production')
  const isNewer = !production || timeOf(testing?.triggeredAt) > timeOf(production.triggeredAt)
  const liveElsewhere = isLive === null ? 'unknown' : isLive ? { version: '', build: '' } : 'none'
  return {
    ...sentOf(input),
    live: production ? versionSent(production) : input.submissions || isLive ? liveElsewhere : 'unknown',
    pending: !input.submissions ? 'unknown' : testing && isNewer ? versionSent(testing) : 'none',
  }
}

/** The track for a send without the form: that of the last submission that reached Google Play. */
export function defaultTrack(submissions: readonly Submission[]): string {
  const last = newestFirst(submissions).find(({ status, trackName }) => hasSubmissionStage(status, 'sent') && trackName)
  return last?.trackName ?? 'internal'
}

/** The finished builds that can be sent to a platform, newest first. */
export function sendableBuilds(builds: readonly BuildRecord[], platform: Platform): BuildRecord[] {
  return builds
    .filter((build) => isMadeFor(platform, build) && build.status === 'SUCCESS')
    .sort((a, b) => timeOf(b.completedAt ?? b.createdAt) - timeOf(a.completedAt ?? a.createdAt))
}

/** Whether a build is being made that can be sent to the platform when it is done. */
export const isNextComing = (builds: readonly BuildRecord[], platform: Platform): boolean =>
  builds.some((build) => isMadeFor(platform, build) && isRunningBuild(build.status))

const isMadeFor = (platform: Platform, build: BuildRecord) =>
  build.platform === platform && build.profile !== 'production-apk'

/** Whether the newest build was sent. A build that has reached the platform stays sent, even if a retry failed. */
function sentOf({ builds, submissions }: SummaryInput): Pick<ReleaseSummary, 'latest' | 'latestSent'> {
  const latest = builds === null ? 'unknown' : (builds[0] ?? 'none')
  if (latest === 'none') return { latest, latestSent: { kind: 'none' } }
  if (latest === 'unknown' || submissions === null) return { latest, latestSent: { kind: 'unknown' } }
  const ofLatest = newestFirst(submissions).filter(({ buildId }) => buildId === latest.id)
  for (const kind of ['sending', 'sent'] as const) {
    const submission = ofLatest.find(({ status }) => hasSubmissionStage(status, kind))
    if (submission) return { latest, latestSent: { kind, submission } }
  }
  const [submission] = ofLatest
  return { latest, latestSent: submission ? { kind: 'failed', submission } : { kind: 'none' } }
}

function versionSent({ build, trackName }: Submission): PlatformVersion {
  return { version: build.versionName, build: build.versionCode, track: trackName }
}

/** In milliseconds. A missing or invalid time counts as the oldest. */
function timeOf(time: string | null | undefined): number {
  return Date.parse(time ?? '') || 0
}
