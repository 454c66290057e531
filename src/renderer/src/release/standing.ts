import type { BuildRecord } from '../builds/build-record'
import { message } from '../i18n/translate'
import type { AppleVersion } from '../status'
import { isAtSubmission, newestFirst, reachesCustomers, type StateWords, type Submission } from './submissions'

/** Why the platform takes a finished build no more. */
export type Standing = 'live' | 'sent' | 'replaced'

export const STANDINGS: Record<Standing, StateWords> = {
  live: { text: message('Live'), tone: 'ok' },
  sent: { text: message('Sent'), tone: 'ok' },
  replaced: { text: message('Replaced'), tone: 'muted' },
}

/**
 * Null while the build can be sent, as far as is known. `versions` is what App Store Connect has; either list is null
 * while it was not read.
 */
export function standingOf(
  build: BuildRecord,
  submissions: readonly Submission[] | null,
  versions: readonly AppleVersion[] | null,
): Standing | null {
  const sent = (submissions ?? []).filter(({ platform }) => platform === build.platform)
  // One that Google Play's testers have can still go to the customers.
  const isSent = sent.some(
    ({ buildId, status, trackName }) =>
      buildId === build.id &&
      isAtSubmission(status, 'sent') &&
      (build.platform === 'IOS' || trackName === 'production'),
  )
  return besideLive(differenceToLive(build, sent, versions)) ?? (isSent ? 'sent' : null)
}

/** How far it is ahead of what customers have. Apple goes by the version first, Google by the number of the build alone. */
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

function besideLive(difference: number | undefined): Standing | null {
  if (difference === undefined || difference > 0) return null
  return difference === 0 ? 'live' : 'replaced'
}

/** Undefined when one of them is not known. "1.10" comes after "1.9". */
function order(own: string, live: string | undefined): number | undefined {
  return own && live ? own.localeCompare(live, 'en', { numeric: true }) : undefined
}
