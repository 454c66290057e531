import { t } from '#i18n/translate'
import { filterRecords, type JsonRecord } from '#shared/records'

export type BuildPhase = 'queued' | 'preparing' | 'building' | 'done' | 'failed'

/** The progress of preparing the project in GitHub Actions, before Expo builds the app. */
export interface BuildPreparationProgress {
  status: string
  handedOffToEAS: boolean
  steps: readonly PreparationStep[]
}

interface PreparationStep {
  name: string
  status: string
  isSkipped: boolean
}

/** Returns the phase of a build. `easBuildId` is the build's id at Expo, which exists once Expo has the project. */
export function phaseOf(
  status: string,
  progress: BuildPreparationProgress | null,
  easBuildId?: string | null,
): BuildPhase {
  const upperCaseStatus = status.toUpperCase()
  if (upperCaseStatus === 'SUCCESS') return 'done'
  if (upperCaseStatus === 'FAILED' || upperCaseStatus === 'CANCELLED') return 'failed'
  if (easBuildId || progress?.handedOffToEAS) return 'building'
  return progress?.status === 'in_progress' || progress?.steps.length ? 'preparing' : 'queued'
}

export function parseBuildPreparationProgress(response: JsonRecord): BuildPreparationProgress {
  const steps = filterRecords(response.steps)
  return {
    status: String(response.status ?? ''),
    handedOffToEAS: response.handedOffToEAS === true,
    steps: steps.map(({ name, status, conclusion }) => {
      return { name: String(name ?? ''), status: String(status ?? ''), isSkipped: conclusion === 'skipped' }
    }),
  }
}

/** Formats the time from `from` (ISO) to `to` (milliseconds), such as "2m 5s". Empty without a valid `from`. */
export function duration(from: string | null | undefined, to: number): string {
  const start = Date.parse(from ?? '')
  if (Number.isNaN(start)) return ''
  const seconds = Math.max(0, Math.floor((to - start) / 1000))
  const minutes = Math.floor(seconds / 60)
  if (minutes >= 60) return t('{h}h {m}m', { h: Math.floor(minutes / 60), m: minutes % 60 })
  return minutes > 0 ? t('{m}m {s}s', { m: minutes, s: seconds % 60 }) : t('{s}s', { s: seconds })
}
