import { useEffect, useEffectEvent, useState } from 'react'
import { t } from '#i18n/translate'
import { failure, type Result, success } from '#shared/result'
import type { ScreenshotProgressStep, ShotProgress, ShotRun } from '#shared/screenshots'
import { catchAsFailure } from '#window/data'
import { screenshotSetsQuery } from '../../screenshots/shot-runs'

export type ScreenshotGenerationProgress = Pick<ScreenshotProgressStep, 'label' | 'done' | 'total'>

/**
 * Creates a set of screenshots. `generation` is the current step, or null. It stays set while a request from this page
 * is running, even if the merchant switches to another store.
 */
export function useScreenshotGeneration(
  storeId: string | null,
  onEnded: (storeId: string, response: Result<ShotRun>) => void,
) {
  const [requestedStoreId, setRequestedStoreId] = useState<string | null>(null)
  const [step, setStep] = useState<ScreenshotProgressStep | null>(null)

  function handleEnd(targetStoreId: string, response: Result<ShotRun>) {
    setStep((last) => (last?.storeId === targetStoreId ? null : last))
    if (response.ok) void screenshotSetsQuery.refresh(targetStoreId)
    onEnded(targetStoreId, response)
  }

  const handleProgress = useEffectEvent((progress: ShotProgress) => {
    if (progress.phase === 'step') {
      if (progress.storeId === storeId) setStep(progress)
      return
    }
    // `generate` handles the end of its own request. Other events only matter for a run whose progress is shown, which
    // the merchant started before they left the page and returned.
    if (progress.storeId === requestedStoreId || progress.storeId !== step?.storeId) return
    handleEnd(progress.storeId, progress.phase === 'done' ? success(progress.run) : failure(progress.message))
  })
  useEffect(() => window.tessly.screenshots.onProgress((progress) => handleProgress(progress)), [])

  async function generate() {
    if (!storeId) return
    setStep(null)
    setRequestedStoreId(storeId)
    const response = await catchAsFailure(window.tessly.screenshots.generate(storeId))
    setRequestedStoreId(null)
    handleEnd(storeId, response)
  }

  const firstStep = requestedStoreId === null ? null : { label: t('Starting…'), done: 0, total: 1 }
  const generation: ScreenshotGenerationProgress | null = step ?? firstStep
  return { generation, generate }
}
