import { message } from '#i18n/translate'
import type { AppleVersion } from '#window/status'
import type { BuildRecord } from '../builds/build-record'
import { hasSubmissionStage, newestFirst, reachesCustomers, type StateLabel, type Submission } from './submissions'

/** Why a finished build can't be sent to its platform any more. */
export type FinishedBuildState = 'live' | 'sent' | 'replaced'

export const FINISHED_BUILD_STATES: Record<FinishedBuildState, StateLabel> = {
  live: { text: message('Live'), tone: 'ok' },
  sent: { text: message('Sent'), tone: 'ok' },
  replaced: { text: message('Replaced'), tone: 'muted' },
}

/**
 * Null when the build can still be sent, as far as is known. `versions` are those in App Store Connect; each list is
 * null while it is not loaded.
 */
export function finishedBuildStateOf(
  build: BuildRecord,
  submissions: readonly Submission[] | null,
  versions: readonly AppleVersion[] | null,
): FinishedBuildState | null {
  const sent = (submissions ?? []).filter(({ platform }) => platform === build.platform)
  // A build that only Google Play's testers have can still be sent to customers.
  const isSent = sent.some(
    ({ buildId, status, trackName }) =>
      buildId === build.id &&
      hasSubmissionStage(status, 'sent') &&
      (build.platform === 'IOS' || trackName === 'production'),
  )
  return besideLive(differenceToLive(build, sent, versions)) ?? (isSent ? 'sent' : null)
}

/**
 * Compares the build with the one that customers have: positive when it is newer. Apple compares the version first,
 * Google only the build number.
 */
function differenceToLive(
  build: BuildRecord,
  sent: readonly Submission[],
  versions: readonly AppleVersion[] | null,
): number | undefined {
  if (build.platform === 'IOS') {
    const live = versions?.find(({ state }) => state === 'READY_FOR_SALE')
    const byVersion = live && order(build.versionName, live.version)
    return byVersion === 0 ? order(build.versionCode, live?.build) : byVersion
  }
  const live = newestFirst(sent).find(reachesCustomers)
  return live?.buildId === build.id ? 0 : order(build.versionCode, live?.build.versionCode)
}

function besideLive(difference: number | undefined): FinishedBuildState | null {
  if (difference === undefined || difference > 0) return null
  return difference === 0 ? 'live' : 'replaced'
}

/** Undefined when one of them is not known. "1.10" comes after "1.9". */
function order(own: string, live: string | undefined): number | undefined {
  return own && live ? own.localeCompare(live, 'en', { numeric: true }) : undefined
}
