import { useEffect, useEffectEvent } from 'react'
import { t } from '#i18n/translate'
import { PhaseProgress } from '#window/controls'
import { createCachedQuery, fetchOptionalRecord, useCachedQuery } from '#window/data'
import { useNow } from '../times'
import { useBuildOutput } from './build-output'
import {
  type BuildPhase,
  type BuildPreparationProgress,
  duration,
  parseBuildPreparationProgress,
  phaseOf,
} from './build-phase'

const POLL_MS = 5_000

const PHASE_INDEXES = { queued: 0, preparing: 1, building: 2, done: 3, failed: 3 } satisfies Record<BuildPhase, number>
const PHASE_TONES = { queued: 'busy', preparing: 'busy', building: 'busy', done: 'ok', failed: 'bad' } as const

const preparationProgressQuery = createCachedQuery(fetchPreparationProgress)

async function fetchPreparationProgress(buildId: string): Promise<BuildPreparationProgress> {
  const response = await fetchOptionalRecord(`/builds/${buildId}/github-status`)
  if (!response) throw new Error('The progress is not available yet.')
  return parseBuildPreparationProgress(response)
}

interface LiveBuildProps {
  buildId: string
  status: string
  /** When the build was started, as an ISO time. */
  triggeredAt: string | null
  /** The build's id at Expo; missing until Expo has received the project. */
  easBuildId?: string | null
  /** Called once when Expo has finished the build. */
  onComplete: () => void
  /** Called with the last lines of the log whenever they change. */
  onTail?: (tail: string) => void
}

/** A progress bar for a running build, updated by polling. */
export function LiveBuild({ buildId, status, triggeredAt, easBuildId, onComplete, onTail }: LiveBuildProps) {
  const now = useNow(1000)
  const progress = useCachedQuery(preparationProgressQuery, buildId, { everyMs: POLL_MS }).value
  const phase = phaseOf(status, progress, easBuildId)
  const { expoStatus, tail } = useBuildOutput(buildId, phase, onComplete)

  const notifyTail = useEffectEvent((lines: string) => onTail?.(lines))
  useEffect(() => void notifyTail(tail), [tail])

  const steps = progress?.steps.filter(({ isSkipped }) => !isSkipped) ?? []
  const doneCount = steps.filter((step) => step.status === 'completed').length
  const elapsed = duration(triggeredAt, now)
  const failureLabel = status.toUpperCase() === 'CANCELLED' ? t('Cancelled') : t('Failed')
  const lastPhase = phase === 'failed' ? failureLabel : t('Done')
  return (
    <PhaseProgress
      label={t('Build progress')}
      phases={[t('Queued'), t('Preparing'), t('Building on Expo'), lastPhase]}
      current={PHASE_INDEXES[phase]}
      tone={PHASE_TONES[phase]}
      line={statusLine(phase, progress, expoStatus)}
      time={steps.length > 0 ? `${doneCount}/${steps.length} · ${elapsed}` : elapsed}
      percent={getPreparedPercent(phase, doneCount, steps.length)}
    />
  )
}

function getPreparedPercent(phase: BuildPhase, doneCount: number, stepCount: number): number | null {
  if (stepCount === 0) return null
  if (phase === 'building' || phase === 'done') return 100
  return Math.round((doneCount / stepCount) * 100)
}

function statusLine(phase: BuildPhase, progress: BuildPreparationProgress | null, expoStatus: string | null): string {
  if (phase === 'queued') {
    return !progress || progress.status === 'waiting'
      ? t('Waiting for GitHub Actions to start…')
      : t('Queued in GitHub Actions…')
  }
  if (phase === 'preparing') {
    const step = progress?.steps.find(({ status, isSkipped }) => status === 'in_progress' && !isSkipped)
    return step ? t('Running: {step}', { step: step.name }) : t('Preparing your project…')
  }
  return expoStatus ? t('Expo: {status}', { status: expoStatus.toLowerCase() }) : t('Expo is building your app…')
}
