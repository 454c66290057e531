import type { Platform } from '../../controls'
import type { ReleaseSummary } from './release-summary'

interface SummaryCardProps {
  appId: string
  platform: Platform
  summary: ReleaseSummary
  /** Where a send in one step goes on Google Play. */
  track: string
  /** A build of the platform is on its way. */
  inFlight: boolean
  /** Reads the submissions and the builds again; settled when they are there. */
  onSubmitted: () => Promise<void>
}

/** Where the app stands in a store, with the newest build one step away from it. */
export function SummaryCard(_: SummaryCardProps) {
  return null
}
