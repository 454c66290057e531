import { useEffect, useEffectEvent, useRef } from 'react'
import { stringOrEmpty } from '#shared/records'
import { createCachedQuery, fetchOptionalRecord, useCachedQuery } from '#window/data'
import type { BuildPhase } from './build-phase'
import { getLogTail } from './log-tail'

const POLL_MS = 10_000
const TAIL_LINES = 20

/** Final build statuses at Expo. */
const FINAL_STATUSES = new Set(['FINISHED', 'ERRORED', 'CANCELED', 'CANCELLED', 'SUCCESS', 'FAILED'])

interface BuildOutput {
  /** The build's status at Expo, such as "FINISHED"; null until loaded. */
  expoStatus: string | null
  /** The last lines of the build's log. */
  tail: string
}

const preparationLogQuery = createCachedQuery(fetchPreparationLog)

async function fetchPreparationLog(buildId: string): Promise<string> {
  const response = await fetchOptionalRecord(`/builds/${buildId}/github-logs`)
  if (!response?.fullLog) throw new Error('The log is not available yet.')
  return String(response.fullLog)
}

const expoLogQuery = createCachedQuery(fetchExpoLog)

async function fetchExpoLog(buildId: string): Promise<{ status: string; log: string }> {
  const response = await fetchOptionalRecord(`/builds/${buildId}/eas-logs`)
  return { status: stringOrEmpty(response?.status), log: joinLogs(response?.logs) }
}

/** Polls a build's log: first from the preparation, then from Expo. Calls `onComplete` once when Expo has finished. */
export function useBuildOutput(buildId: string, phase: BuildPhase, onComplete: () => void): BuildOutput {
  const isAtExpo = phase === 'building'
  const preparationLog =
    useCachedQuery(preparationLogQuery, buildId, { everyMs: POLL_MS, paused: isAtExpo }).value ?? ''
  const expo = useCachedQuery(expoLogQuery, buildId, { everyMs: POLL_MS, paused: !isAtExpo }).value
  const expoStatus = expo?.status || null
  const expoLog = expo?.log ?? ''
  // Show the other log while the current one is empty.
  const isPreparing = phase === 'queued' || phase === 'preparing'
  const log = isPreparing ? preparationLog || expoLog : expoLog || preparationLog

  const hasNotified = useRef(false)
  const notifyComplete = useEffectEvent(() => {
    if (hasNotified.current) return
    hasNotified.current = true
    onComplete()
  })
  const hasEnded = FINAL_STATUSES.has(expoStatus?.toUpperCase() ?? '')
  useEffect(() => {
    if (hasEnded) notifyComplete()
  }, [hasEnded])

  return { expoStatus, tail: getLogTail(log, TAIL_LINES) }
}

function joinLogs(logs: unknown): string {
  return Array.isArray(logs) ? logs.join('\n') : String(logs ?? '')
}
