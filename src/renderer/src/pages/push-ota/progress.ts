import { hasUpdateFailed, isUpdatePublished, type OtaUpdate } from './update-data'

/** The usual time from requesting an update to its publication. */
const TYPICAL_S = 300

/** Returns the phase of an update (0: queued, 1: publishing, 2: ended) and how much of the progress bar is filled. */
export function getOtaUpdateProgress(update: OtaUpdate, now: number): { phase: 0 | 1 | 2; percent: number } {
  if (hasUpdateFailed(update) || isUpdatePublished(update)) return { phase: 2, percent: 100 }
  if (update.status !== 'PUBLISHING') return { phase: 0, percent: 12 }
  const elapsedSeconds = Math.max(0, (now - Date.parse(update.triggeredAt ?? '')) / 1000) || 0
  return { phase: 1, percent: Math.min(90, 25 + Math.round((elapsedSeconds / TYPICAL_S) * 65)) }
}
