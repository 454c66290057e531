import { useEffect, useEffectEvent, useState } from 'react'
import { failure, type Result, success } from '#shared/result'
import type { ShotProgress, ShotRun, ShotStep } from '#shared/screenshots'
import { resultOf } from '#window/reading'
import { shotRuns } from '../../screenshots/shot-runs'

export type GenerationProgress = Pick<ShotStep, 'label' | 'done' | 'total'>

/**
 * Creates a set of screenshots and tracks its progress. While a request from this page is running, `making` is set for
 * every store. Progress events from the core also cover a run that was started earlier.
 */
export function useSetGeneration(storeId: string | null, onEnded: (storeId: string, answer: Result<ShotRun>) => void) {
  const [askedFor, setAskedFor] = useState<string | null>(null)
  const [step, setStep] = useState<ShotStep | null>(null)

  function end(madeFor: string, answer: Result<ShotRun>) {
    setStep((last) => (last?.storeId === madeFor ? null : last))
    void shotRuns.refresh(madeFor)
    onEnded(madeFor, answer)
  }

  const handleProgress = useEffectEvent((progress: ShotProgress) => {
    if (progress.phase === 'step') {
      if (progress.storeId === storeId) setStep(progress)
    } else if (progress.storeId !== askedFor) {
      end(progress.storeId, progress.phase === 'done' ? success(progress.run) : failure(progress.message))
    }
  })
  useEffect(() => window.tessly.screenshots.onProgress((progress) => handleProgress(progress)), [])

  async function make() {
    if (!storeId) return
    setStep(null)
    setAskedFor(storeId)
    const answer = await resultOf(window.tessly.screenshots.generate(storeId))
    setAskedFor(null)
    end(storeId, answer)
  }

  const making: GenerationProgress | null = askedFor ? (step ?? { label: 'Starting…', done: 0, total: 1 }) : step
  return { making, make }
}
