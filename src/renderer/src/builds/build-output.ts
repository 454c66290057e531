import { useEffect, useEffectEvent, useRef } from 'react'
import { stringOrEmpty } from '#shared/records'
import { createCachedQuery, fetchOptionalRecord, useCachedQuery } from '#window/data'
import type { BuildPhase } from './build-phase'
import { getLogTail } from './log-tail'

const EVERY_MS = 10_000
const TAIL_LINES = 20

/** Final build statuses at Expo. */
const ENDED: ReadonlySet<string> = new Set(['FINISHED', 'ERRORED', 'CANCELED', 'CANCELLED', 'SUCCESS', 'FAILED'])

interface BuildOutput {
  /** The build's status at Expo, such as "FINISHED"; null until loaded. */
  expoStatus: string | null
  /** The last lines of the build's log. */
  tail: string
}

const prepareLogs = createCachedQuery(async (buildId) => {
  const response = await fetchOptionalRecord(`/builds/${buildId}/github-logs`)
  if (!response?.fullLog) throw new Error('The log is not available yet.')
  return String(response.fullLog)
})

const expoLogs = createCachedQuery(async (buildId) => {
  const response = await fetchOptionalRecord(`/builds/${buildId}/eas-logs`)
  return { status: stringOrEmpty(response?.status), log: joinLogs(response?.logs) }
})

/** Polls a build's log: first from the preparation, then from Expo. Calls `onComplete` once when Expo has finished. */
export function useBuildOutput(buildId: string, phase: BuildPhase, onComplete: () => void): BuildOutput {
  const isAtExpo = phase === 'building'
  const prepareLog = useCachedQuery(prepareLogs, buildId, { everyMs: EVERY_MS, paused: isAtExpo }).value ?? ''
  const expo = useCachedQuery(expoLogs, buildId, { everyMs: EVERY_MS, paused: !isAtExpo }).value
  const expoStatus = expo?.status || null
  const expoLog = expo?.log ?? ''

  const isNotified = useRef(false)
  const notifyComplete = useEffectEvent(() => {
    if (isNotified.current) return
    isNotified.current = true
    onComplete()
  })
  const hasEnded = ENDED.has(expoStatus?.toUpperCase() ?? '')
  useEffect(() => {
    if (hasEnded) notifyComplete()
  }, [hasEnded])

  const isPastPreparing = phase === 'building' || phase === 'done' || phase === 'failed'
  const text = isPastPreparing ? expoLog || prepareLog : prepareLog || expoLog
  return { expoStatus, tail: getLogTail(text, TAIL_LINES) }
}

function joinLogs(logs: unknown): string {
  return Array.isArray(logs) ? logs.join('\n') : String(logs ?? '')
}
