import { useState } from 'react'
import { t, tr, useLanguage } from '#i18n/translate'
import { backupUsage, type Snapshot } from '#shared/backups'
import { getOwn } from '#shared/records'
import { formatBytes } from '#shared/sizes'
import {
  Badge,
  Button,
  Card,
  DotSeparatedList,
  EmptyState,
  Notice,
  passFocusOnUnmount,
  RenameForm,
  Skeleton,
} from '#window/controls'
import type { QueryState } from '#window/data'
import { TabIcon } from '../../sidebar/tab-icons'
import { formatDateTime } from '../../times'
import type { BackupAction } from './backup-dialog'
import { BACKUP_KIND_LABELS } from './backup-labels'
import styles from './backup-list.module.css'
import type { Backups } from './backups'

/** The service deletes the oldest backups above this number. */
const MAX_BACKUPS = 200

interface BackupListProps {
  backupsState: QueryState<Backups>
  /** Whether the backups are being loaded, also while the last ones are shown. */
  isLoading: boolean
  canChange: boolean
  /** Whether a backup is being saved, renamed, deleted or restored. */
  isBusy: boolean
  previewedId: string | null
  /** Previews a backup on the phone; null closes the preview. The function is null until the preview can load. */
  onPreview: ((snapshot: Snapshot | null) => void) | null
  onAction: (action: BackupAction) => void
  /** Resolves to true if the backup was renamed. */
  onRename: (snapshot: Snapshot, name: string) => Promise<boolean>
  onReload: () => void
}

export function BackupList({ backupsState, isLoading, onReload, ...rowProps }: BackupListProps) {
  const { canChange, isBusy, onAction } = rowProps
  const [renamingId, setRenamingId] = useState<string | null>(null)
  const snapshots = backupsState.value?.snapshots ?? []
  const { count, bytes } = backupUsage(snapshots)
  const error = isLoading ? null : backupsState.error

  return (
    <Card
      title={t('Your backups')}
      text={
        count > 0
          ? t('{n} backups · {size}, kept online in your Tessaly account (up to {max} per store). Newest first.', {
              n: count,
              size: formatBytes(bytes),
              max: MAX_BACKUPS,
            })
          : t('Copies of your whole app design, kept online in your Tessaly account.')
      }
      action={
        canChange &&
        count > 0 && (
          <Button icon="plus" disabled={isBusy} onClick={() => onAction({ kind: 'save' })}>
            {t('Save a backup now')}
          </Button>
        )
      }
    >
      {backupsState.value === null && error === null && <Skeleton lines={3} label={t('Loading…')} />}
      {error !== null && (
        <Notice
          tone="error"
          action={
            <Button ref={passFocusOnUnmount} size="small" onClick={onReload}>
              {t('Try again')}
            </Button>
          }
        >
          {error}
        </Notice>
      )}
      {backupsState.value !== null && count === 0 && error === null && (
        <NoBackups canChange={canChange} isBusy={isBusy} onSave={() => onAction({ kind: 'save' })} />
      )}
      {count > 0 && (
        <ul className={styles.list}>
          {snapshots.map((snapshot) => (
            <BackupRow
              key={snapshot.id}
              snapshot={snapshot}
              isRenaming={snapshot.id === renamingId}
              onRenamingChange={(isOn) => setRenamingId(isOn ? snapshot.id : null)}
              {...rowProps}
            />
          ))}
        </ul>
      )}
    </Card>
  )
}

interface NoBackupsProps extends Pick<BackupListProps, 'canChange' | 'isBusy'> {
  onSave: () => void
}

function NoBackups({ canChange, isBusy, onSave }: NoBackupsProps) {
  return (
    <>
      <EmptyState
        icon={<TabIcon tab="backup" />}
        title={canChange ? t('Ready to save your first backup') : t('No backups yet')}
        text={t('Save this version of your design now, so you can always come back to it.')}
      >
        {canChange && (
          <Button variant="primary" disabled={isBusy} onClick={onSave}>
            {t('Save first backup')}
          </Button>
        )}
      </EmptyState>
      <div className={styles.moments}>
        <Badge>{t('Before every AI change')}</Badge>
        <Badge>{t('Before you publish')}</Badge>
        <Badge>{t('Before a restore')}</Badge>
        <p>{t('Backups are also saved automatically at these moments.')}</p>
      </div>
    </>
  )
}

interface BackupRowProps extends Omit<BackupListProps, 'backupsState' | 'isLoading' | 'onReload'> {
  snapshot: Snapshot
  isRenaming: boolean
  onRenamingChange: (isOn: boolean) => void
}

function BackupRow({ snapshot, canChange, isBusy, previewedId, isRenaming, ...handlers }: BackupRowProps) {
  const language = useLanguage()
  const { id, name, kind, note, createdAt, sizeBytes } = snapshot
  const { label, tone } = getOwn(BACKUP_KIND_LABELS, kind) ?? BACKUP_KIND_LABELS.manual
  const isPreviewed = id === previewedId
  return (
    <li className={styles.row} data-previewed={isPreviewed || undefined}>
      {isRenaming ? (
        <div className={styles.rename}>
          <RenameForm
            name={name}
            isBusy={isBusy}
            onSend={async (newName) => {
              if (await handlers.onRename(snapshot, newName)) handlers.onRenamingChange(false)
            }}
            onClose={() => handlers.onRenamingChange(false)}
          />
        </div>
      ) : (
        <strong title={note ?? undefined}>
          <bdi>{name}</bdi>
        </strong>
      )}
      <div className={styles.actions}>
        <Button
          variant="quiet"
          size="small"
          disabled={handlers.onPreview === null}
          onClick={() => handlers.onPreview?.(isPreviewed ? null : snapshot)}
        >
          {isPreviewed ? t('Close preview') : t('Preview')}
        </Button>
        {canChange && (
          <>
            <Button
              variant="quiet"
              size="small"
              disabled={isBusy}
              onClick={() => handlers.onAction({ kind: 'restore', snapshot })}
            >
              {t('Restore')}
            </Button>
            <Button
              variant="quiet"
              size="small"
              disabled={isBusy || isRenaming}
              onClick={() => handlers.onRenamingChange(true)}
            >
              {t('Rename')}
            </Button>
            <Button
              variant="danger"
              size="small"
              disabled={isBusy}
              onClick={() => handlers.onAction({ kind: 'delete', snapshot })}
            >
              {t('Delete')}
            </Button>
          </>
        )}
      </div>
      <p>
        <Badge tone={tone}>{tr(label)}</Badge>
        <DotSeparatedList items={[formatDateTime(createdAt, language), formatBytes(sizeBytes)]} />
      </p>
    </li>
  )
}
