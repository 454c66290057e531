import { message } from '#i18n/translate'
import type { AppleAppVersion } from '#window/status'
import type { BuildRecord } from '../builds/build-record'
import {
  isAvailableToCustomers,
  isSubmissionAtStage,
  newestFirst,
  type StateLabel,
  type Submission,
} from './submissions'

/** Why a finished build can no longer be submitted. */
export type FinishedBuildState = 'live' | 'sent' | 'replaced'

export const FINISHED_BUILD_STATE_LABELS: Record<FinishedBuildState, StateLabel> = {
  live: { text: message('Live'), tone: 'ok' },
  sent: { text: message('Sent'), tone: 'ok' },
  replaced: { text: message('Outdated'), tone: 'muted' },
}

/**
 * Returns why a finished build can no longer be submitted; null if it can. `versions` are the app's versions in App
 * Store Connect. Both lists are null until loaded.
 */
export function getFinishedBuildState(
  build: BuildRecord,
  submissions: readonly Submission[] | null,
  versions: readonly AppleAppVersion[] | null,
): FinishedBuildState | null {
  const platformSubmissions = (submissions ?? []).filter(({ platform }) => platform === build.platform)
  const difference = compareWithLiveBuild(build, platformSubmissions, versions)
  if (difference === 0) return 'live'
  if (difference !== undefined && difference < 0) return 'replaced'
  // On Google Play, only production counts: a build that testers have can still be sent to customers.
  const isSent = platformSubmissions.some(
    ({ buildId, status, trackName }) =>
      buildId === build.id &&
      isSubmissionAtStage(status, 'sent') &&
      (build.platform === 'IOS' || trackName === 'production'),
  )
  return isSent ? 'sent' : null
}

/**
 * Compares a build with the one that customers have: positive if the build is newer, undefined if unknown. Apple
 * compares versions first, Google only build numbers.
 */
function compareWithLiveBuild(
  build: BuildRecord,
  submissions: readonly Submission[],
  versions: readonly AppleAppVersion[] | null,
): number | undefined {
  if (build.platform === 'IOS') {
    const live = versions?.find(({ state }) => state === 'READY_FOR_SALE')
    if (!live) return undefined
    const versionOrder = compareVersions(build.versionName, live.version)
    return versionOrder === 0 ? compareVersions(build.versionCode, live.build) : versionOrder
  }
  const live = newestFirst(submissions).find(isAvailableToCustomers)
  if (!live) return undefined
  return live.buildId === build.id ? 0 : compareVersions(build.versionCode, live.build.versionCode)
}

/** Compares version strings numerically, so "1.10" comes after "1.9". Returns undefined if either is missing. */
function compareVersions(own: string, live: string | undefined): number | undefined {
  return own && live ? own.localeCompare(live, 'en', { numeric: true }) : undefined
}
