import { useState } from 'react'
import { t, useLanguage } from '#i18n/translate'
import type { ShotRun } from '#shared/screenshots'
import { Card, Dialog, Notice, Skeleton } from '#window/controls'
import { catchAsFailure } from '#window/data'
import type { ShowActionResult } from '../../screenshots/async-button'
import { screenshotSetsQuery, useShotRuns } from '../../screenshots/shot-runs'
import { formatDateTime } from '../../times'
import { RunRow } from './run-row'
import styles from './sets-card.module.css'

/** Number of placeholder pictures that are shown while there are no sets. */
const PLACEHOLDER_COUNT = 6

interface ScreenshotSetsCardProps {
  storeId: string
  canWrite: boolean
  openRunId: string | null
  onOpen: (runId: string | null) => void
  showResult: ShowActionResult
}

export function ScreenshotSetsCard({ storeId, canWrite, openRunId, onOpen, showResult }: ScreenshotSetsCardProps) {
  const { kind, value: runs, error } = useShotRuns(storeId)
  const [toDelete, setToDelete] = useState<ShotRun | null>(null)
  const [isDeleting, setDeleting] = useState(false)
  const language = useLanguage()

  async function remove({ id }: ShotRun) {
    setDeleting(true)
    showResult(null)
    const response = await catchAsFailure(window.tessly.screenshots.remove(storeId, id))
    setDeleting(false)
    setToDelete(null)
    if (!response.ok) return showResult(response)
    if (id === openRunId) onOpen(null)
    await screenshotSetsQuery.refresh(storeId)
  }

  return (
    <Card title={t('Your sets')} text={t('Newest first. Open a set to see and download its pictures.')}>
      {kind === 'loading' && <Skeleton label={t('Loading…')} />}
      {kind === 'failed' && <Notice tone="error">{error}</Notice>}
      {runs?.length === 0 && (
        <div className={styles.none}>
          <div aria-hidden="true">
            {Array.from({ length: PLACEHOLDER_COUNT }, (_, index) => (
              <i key={index} />
            ))}
          </div>
          <p>{t('No screenshots yet. Press Generate screenshots.')}</p>
        </div>
      )}
      {runs && runs.length > 0 && (
        <ul>
          {runs.map((run) => (
            <RunRow
              key={run.id}
              run={run}
              isOpen={run.id === openRunId}
              canWrite={canWrite}
              onToggle={() => onOpen(run.id === openRunId ? null : run.id)}
              onDelete={() => setToDelete(run)}
              showResult={showResult}
            />
          ))}
        </ul>
      )}
      {toDelete && (
        <Dialog
          title={t('Delete this set?')}
          yes={isDeleting ? t('Deleting…') : t('Delete')}
          isDanger
          isBusy={isDeleting}
          onYes={() => remove(toDelete)}
          onNo={() => setToDelete(null)}
        >
          <p>
            {t(
              'The pictures from {date} are removed from this computer. Copies you added to your Media library stay there.',
              { date: formatDateTime(toDelete.createdAt, language) },
            )}
          </p>
        </Dialog>
      )}
    </Card>
  )
}
