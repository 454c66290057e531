import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { readRecord } from '../service'
import type { BuildPhase } from './build-phase'
import { readEvery } from './read-every'

const EVERY_MS = 10_000
const TAIL_LINES = 20

/** What Expo says when it has nothing more to do. */
const ENDED: ReadonlySet<string> = new Set(['FINISHED', 'ERRORED', 'CANCELED', 'CANCELLED', 'SUCCESS', 'FAILED'])

interface BuildOutput {
  /** Null until Expo has answered. */
  expoStatus: string | null
  /** The last lines of what the build wrote. */
  tail: string
}

/** Follows the output of a build, of Expo while it is at work there and of the preparation before. */
export function useBuildOutput(buildId: string, phase: BuildPhase, onComplete: () => void): BuildOutput {
  const [prepareLog, setPrepareLog] = useState('')
  const [expo, setExpo] = useState<{ status: string; log: string } | null>(null)
  const isToldComplete = useRef(false)
  const isAtExpo = phase === 'building'

  const tellComplete = useEffectEvent((status: string) => {
    if (isToldComplete.current || !ENDED.has(status.toUpperCase())) return
    isToldComplete.current = true
    onComplete()
  })

  useEffect(() => {
    if (!isAtExpo) {
      const read = () => readRecord(`/builds/${buildId}/github-logs`)
      return readEvery(EVERY_MS, read, (answer) => answer?.fullLog && setPrepareLog(String(answer.fullLog)))
    }
    const read = () => readRecord(`/builds/${buildId}/eas-logs`)
    return readEvery(EVERY_MS, read, (answer) => {
      const status = typeof answer?.status === 'string' ? answer.status : ''
      setExpo({ status, log: textOf(answer?.logs) })
      tellComplete(status)
    })
  }, [buildId, isAtExpo])

  const expoLog = expo?.log ?? ''
  const isPastPreparing = phase === 'building' || phase === 'done' || phase === 'failed'
  const text = isPastPreparing ? expoLog || prepareLog : prepareLog || expoLog
  return { expoStatus: expo?.status || null, tail: tailOf(text) }
}

function textOf(logs: unknown): string {
  return Array.isArray(logs) ? logs.join('\n') : String(logs ?? '')
}

function tailOf(text: string): string {
  const lines = text.split(/\r?\n/).filter((line) => line.trim() !== '')
  return lines.slice(-TAIL_LINES).join('\n')
}
