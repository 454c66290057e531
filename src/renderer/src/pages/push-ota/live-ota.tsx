import { useEffect, useEffectEvent } from 'react'
import { t } from '#i18n/translate'
import { PhaseProgress } from '#window/controls'
import { useCachedQuery } from '#window/data'
import { duration } from '../../builds/build-phase'
import { useNow } from '../../times'
import { getOtaUpdateProgress } from './progress'
import { hasUpdateFailed, isUpdatePublished, type OtaUpdate, otaUpdateQuery } from './update-data'

const POLL_MS = 5_000

interface LiveOtaProps {
  appId: string
  /** The update as listed, shown until its current state has loaded. */
  listed: OtaUpdate
  onEnded: () => void
}

/** Polls a running update, and shows its progress. */
export function LiveOta({ appId, listed, onEnded }: LiveOtaProps) {
  const now = useNow(1000)
  const loaded = useCachedQuery(otaUpdateQuery, `/apps/${appId}/ota-updates/${listed.id}`, {
    everyMs: POLL_MS,
  }).value
  // Keep the listed start time if the response contains none.
  const update = loaded ? { ...loaded, triggeredAt: loaded.triggeredAt ?? listed.triggeredAt } : listed
  const hasFailed = hasUpdateFailed(update)
  const hasEnded = hasFailed || isUpdatePublished(update)
  const notifyEnded = useEffectEvent(onEnded)
  useEffect(() => {
    if (hasEnded) notifyEnded()
  }, [hasEnded])

  const { phase, percent } = getOtaUpdateProgress(update, now)
  const publishedAt = Date.parse(update.publishedAt ?? '')
  const end = hasEnded && !Number.isNaN(publishedAt) ? publishedAt : now
  const endTone = hasFailed ? 'bad' : 'ok'
  return (
    <PhaseProgress
      label={t('Update progress')}
      phases={[t('Queued'), t('Publishing'), hasFailed ? t('Failed') : t('Published')]}
      current={phase}
      tone={hasEnded ? endTone : 'busy'}
      line={progressLine(update, phase)}
      time={duration(update.triggeredAt, end)}
      percent={percent}
    />
  )
}

function progressLine(update: OtaUpdate, phase: number): string {
  if (hasUpdateFailed(update)) return update.errorMessage ?? t('The update failed.')
  if (isUpdatePublished(update)) return t('On customers’ phones the next time they open the app.')
  return phase === 0 ? t('Waiting for GitHub Actions to start…') : t('Publishing your design to installed apps…')
}
