import { useState } from 'react'
import type { ShotRun } from '#shared/screenshots'
import { Button, Card, Dialog, Notice, Skeleton } from '../../controls'
import { t, useLanguage } from '../../i18n/translate'
import { shotRuns, useShotRuns } from '../../screenshots/shot-runs'
import { type Say, WorkButton } from '../../screenshots/work-button'
import { formatDateTime } from '../../times'
import { RunRow } from './run-row'
import styles from './screenshots-page.module.css'

interface SetsCardProps {
  storeId: string
  isMaking: boolean
  canWrite: boolean
  openRunId: string | null
  onOpen: (runId: string | null) => void
  say: Say
}

/** The sets of a store, one of them open. */
export function SetsCard({ storeId, isMaking, canWrite, openRunId, onOpen, say }: SetsCardProps) {
  const { kind, value: runs, error } = useShotRuns(storeId)
  const [toDelete, setToDelete] = useState<ShotRun | null>(null)

  async function remove({ id }: ShotRun) {
    const answer = await window.tessly.screenshots.remove(storeId, id).finally(() => setToDelete(null))
    if (!answer.ok) say(answer)
    else if (id === openRunId) onOpen(null)
    await shotRuns.refresh(storeId)
  }

  return (
    <Card title={t('Your sets')} text={t('Newest first. Open a set to see and download its pictures.')}>
      {kind === 'loading' && <Skeleton label={t('Loading…')} />}
      {kind === 'failed' && <Notice tone="error">{error}</Notice>}
      {runs?.length === 0 && !isMaking && (
        <p className={styles.none}>{t('No screenshots yet. Press Generate screenshots.')}</p>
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
              say={say}
            />
          ))}
        </ul>
      )}
      {toDelete && <DeleteDialog run={toDelete} onDelete={remove} onClose={() => setToDelete(null)} say={say} />}
    </Card>
  )
}

interface DeleteDialogProps {
  run: ShotRun
  onDelete: (run: ShotRun) => Promise<void>
  onClose: () => void
  say: Say
}

function DeleteDialog({ run, onDelete, onClose, say }: DeleteDialogProps) {
  const language = useLanguage()
  return (
    <Dialog
      title={t('Delete this set?')}
      onClose={onClose}
      actions={
        <>
          <Button onClick={onClose}>{t('Cancel')}</Button>
          <WorkButton look="danger" size="medium" autoFocus say={say} work={() => onDelete(run)}>
            {t('Delete')}
          </WorkButton>
        </>
      }
    >
      <p>
        {t(
          'The pictures from {date} are removed from this computer. Copies you added to your Media library stay there.',
          { date: formatDateTime(run.createdAt, language) },
        )}
      </p>
    </Dialog>
  )
}
