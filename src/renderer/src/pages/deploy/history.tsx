import type { Platform } from '../../controls'
import type { Known } from '../../reading'
import type { Submission } from './publish-data'

interface HistoryProps {
  platform: Platform
  /** Those of the platform, the newest first. */
  submissions: Known<Submission[]>
  /** Reads the submissions again; settled when they are there. */
  onChanged: () => Promise<void>
}

/** What was sent to a store, and what became of it. */
export function History(_: HistoryProps) {
  return null
}
