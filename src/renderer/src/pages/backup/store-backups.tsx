import { useState } from 'react'
import { t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import type { Snapshot } from '#shared/backups'
import { useChat } from '#window/chat'
import { useCachedQuery, useIsRequesting } from '#window/data'
import { PageColumn, ResultLine } from '#window/page-frame'
import { usePreviewUrl } from '../../phone/preview-url'
import { type BackupAction, BackupDialog } from './backup-dialog'
import { BackupList } from './backup-list'
import { BackupPreview } from './backup-preview'
import { BackupRetentionCard } from './backup-retention-card'
import { backupsQuery } from './backups'
import styles from './store-backups.module.css'
import { useBackupActions } from './use-backup-changes'

export function StoreBackups({ store }: { store: StoreSummary }) {
  const { id: storeId, role } = store
  const canChange = role !== 'VIEWER'
  const { doneCount } = useChat()
  const backupsState = useCachedQuery(backupsQuery, storeId, { refreshKey: doneCount })
  const isLoading = useIsRequesting(backupsQuery, storeId)
  const url = usePreviewUrl(storeId)
  const [requestedAction, setRequestedAction] = useState<BackupAction | null>(null)
  const [previewed, setPreviewed] = useState<Snapshot | null>(null)
  /** Remounts the preview after each restore, so that it loads the restored design. */
  const [restoreCount, setRestoreCount] = useState(0)

  const snapshots = backupsState.value?.snapshots ?? []

  const { isBusy, result, showResult, ...actions } = useBackupActions(storeId, snapshots, {
    onResponse: () => setRequestedAction(null),
    onRenamed: (id, name) => setPreviewed((shown) => (shown?.id === id ? { ...shown, name } : shown)),
    onRemoved: (id) => setPreviewed((shown) => (shown?.id === id ? null : shown)),
    onRestored() {
      setPreviewed(null)
      setRestoreCount((count) => count + 1)
    },
  })

  return (
    <div className={styles.page}>
      <div className={styles.area}>
        <PageColumn
          label={t('Backup')}
          title={t('Backups of your design')}
          text={t(
            'Your design is saved automatically before every AI change, before you publish and before a restore. Preview any backup in the phone, and restore it if you want it back.',
          )}
        >
          {result && <ResultLine result={result} />}
          <BackupList
            backupsState={backupsState}
            isLoading={isLoading}
            canChange={canChange}
            isBusy={isBusy}
            previewedId={previewed?.id ?? null}
            onPreview={url === null ? null : setPreviewed}
            onAction={setRequestedAction}
            onRename={actions.rename}
            onReload={() => backupsQuery.refresh(storeId)}
          />
          {backupsState.value?.retention && (
            <BackupRetentionCard
              storeId={storeId}
              retention={backupsState.value.retention}
              canChange={canChange}
              onError={showResult}
            />
          )}
        </PageColumn>
      </div>
      <BackupPreview
        key={restoreCount}
        url={url}
        snapshot={previewed}
        isBusy={isBusy}
        onRestore={canChange ? (snapshot) => setRequestedAction({ kind: 'restore', snapshot }) : null}
        onClose={() => setPreviewed(null)}
      />
      {requestedAction && (
        <BackupDialog
          action={requestedAction}
          isBusy={isBusy}
          onSave={actions.save}
          onDelete={actions.remove}
          onRestore={actions.restore}
          onClose={() => setRequestedAction(null)}
        />
      )}
    </div>
  )
}
