import type { BuildRecord } from '../../builds/build-record'
import type { Platform } from '../../controls'
import type { Line } from '../../i18n/translate'
import type { Known } from '../../reading'
import type { Submission } from '../../release'
import type { AppleVersion } from '../../status'
import type { ReleaseSummary } from './release-summary'
import type { Send } from './sends'

/** How an app is doing on one platform, for all parts of its card. */
export interface PlatformRelease {
  appId: string
  platform: Platform
  /** The builds that can be sent there, the newest first. */
  builds: Known<BuildRecord[]>
  /** Another one is being made. */
  isNextComing: boolean
  /** The newest first. */
  submissions: Known<Submission[]>
  /** What App Store Connect has; null when it is not known. */
  versions: readonly AppleVersion[] | null
  summary: ReleaseSummary
  /** Without this no build is taken; null as well while nobody can tell. */
  missing: Line | null
  /** A build is on its way, or is being asked for. */
  inFlight: boolean
  /** The last one that was not taken, or is being asked for. */
  send: Send | null
}

/** The build is being handed over, and does not stand among the submissions yet. */
export const isHandedOver = (send: Send | null): send is Send => send !== null && send.refusal === null
