import { t } from '#i18n/translate'
import { type JsonRecord, recordsIn, recordsInResponse } from '#shared/records'

export type BuildPhase = 'queued' | 'preparing' | 'building' | 'done' | 'failed'

/** The progress of the preparation: the service prepares the project step by step, then passes it to Expo. */
export interface PrepareProgress {
  status: string
  handedOff: boolean
  steps: readonly PrepareStep[]
}

interface PrepareStep {
  name: string
  status: string
  isSkipped: boolean
}

/** The builds in a response that is either the list itself or `{ builds }`. */
export function buildsIn(response: unknown): JsonRecord[] {
  return recordsInResponse(response, 'builds')
}

export function phaseOf(status: string, progress: PrepareProgress | null, easBuildId?: string | null): BuildPhase {
  const known = status.toUpperCase()
  if (known === 'SUCCESS') return 'done'
  if (known === 'FAILED' || known === 'CANCELLED') return 'failed'
  if (easBuildId || progress?.handedOff) return 'building'
  return progress?.status === 'in_progress' || progress?.steps.length ? 'preparing' : 'queued'
}

export function parsePrepareProgress(response: JsonRecord): PrepareProgress {
  const steps = recordsIn(response.steps)
  return {
    status: String(response.status ?? ''),
    handedOff: response.handedOffToEAS === true,
    steps: steps.map(({ name, status, conclusion }) => {
      return { name: String(name ?? ''), status: String(status ?? ''), isSkipped: conclusion === 'skipped' }
    }),
  }
}

/** The time from `from`, an ISO time, to `to`, a Unix time in milliseconds. Empty without a start. */
export function formatDuration(from: string | null | undefined, to: number): string {
  const start = Date.parse(from ?? '')
  if (Number.isNaN(start)) return ''
  const seconds = Math.max(0, Math.floor((to - start) / 1000))
  const minutes = Math.floor(seconds / 60)
  if (minutes >= 60) return t('{h}h {m}m', { h: Math.floor(minutes / 60), m: minutes % 60 })
  return minutes > 0 ? t('{m}m {s}s', { m: minutes, s: seconds % 60 }) : t('{s}s', { s: seconds })
}
