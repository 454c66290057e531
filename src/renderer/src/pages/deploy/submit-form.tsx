import type { BuildRecord } from '../../builds/build-record'
import type { Platform } from '../../controls'
import type { Known } from '../../reading'

interface SubmitFormProps {
  appId: string
  platform: Platform
  /** The build that is chosen at first; without one, or when it is not in the list, the newest. */
  initialBuildId: string | null
  /** The finished builds of the platform, the newest first. */
  builds: Known<BuildRecord[]>
  /** A build of the platform is on its way. */
  inFlight: boolean
  /** Reads the submissions and the builds again; settled when they are there. */
  onSubmitted: () => Promise<void>
}

/** Sends a finished build to its store. */
export function SubmitForm(_: SubmitFormProps) {
  return null
}
