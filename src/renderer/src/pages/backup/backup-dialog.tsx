import { useId, useState } from 'react'
import { t, useLanguage } from '#i18n/translate'
import type { Snapshot } from '#shared/backups'
import { Dialog, TextField } from '#window/controls'
import { formatDateTime } from '../../times'
import styles from './backup-dialog.module.css'
import { defaultBackupName, getBackupName, getBackupNote } from './backup-labels'

export type BackupAction = { kind: 'save' } | { kind: 'delete' | 'restore'; snapshot: Snapshot }

interface BackupDialogProps {
  action: BackupAction
  /** Whether the phone shows a backup. The save dialog then explains that only the current design is saved. */
  isPreviewing: boolean
  isBusy: boolean
  onSave: (name: string) => void
  onDelete: (snapshot: Snapshot) => void
  onRestore: (snapshot: Snapshot) => void
  onClose: () => void
}

/** A dialog that asks before a backup is saved, deleted or restored. Stays open until the change is finished. */
export function BackupDialog({
  action,
  isPreviewing,
  isBusy,
  onSave,
  onDelete,
  onRestore,
  onClose,
}: BackupDialogProps) {
  if (action.kind === 'save') {
    return <SaveDialog isPreviewing={isPreviewing} isBusy={isBusy} onSave={onSave} onClose={onClose} />
  }

  const { kind, snapshot } = action
  const name = getBackupName(snapshot)
  return kind === 'delete' ? (
    <Dialog
      title={t('Delete this backup?')}
      yes={isBusy ? t('Deleting…') : t('Delete')}
      isDanger
      isBusy={isBusy}
      onYes={() => onDelete(snapshot)}
      onNo={onClose}
    >
      <BackupDetails snapshot={snapshot} />
      <p>{t('“{name}” is deleted for good. Your current design does not change.', { name })}</p>
    </Dialog>
  ) : (
    <Dialog
      title={t('Restore “{name}”?', { name })}
      yes={isBusy ? t('Restoring…') : t('Restore')}
      isBusy={isBusy}
      onYes={() => onRestore(snapshot)}
      onNo={onClose}
    >
      <BackupDetails snapshot={snapshot} />
      <p>
        {t(
          'This replaces your current design with this backup. A backup of your current design is saved first so you can come back.',
        )}
      </p>
    </Dialog>
  )
}

/** The date and note of a backup, to distinguish it from backups with the same name. */
function BackupDetails({ snapshot }: { snapshot: Snapshot }) {
  const language = useLanguage()
  const note = getBackupNote(snapshot)
  return (
    <p className={styles.which}>
      {formatDateTime(snapshot.createdAt, language)}
      {note !== null && (
        <>
          {' · '}
          <bdi>{note}</bdi>
        </>
      )}
    </p>
  )
}

type SaveDialogProps = Pick<BackupDialogProps, 'isPreviewing' | 'isBusy' | 'onSave' | 'onClose'>

function SaveDialog({ isPreviewing, isBusy, onSave, onClose }: SaveDialogProps) {
  const language = useLanguage()
  const [name, setName] = useState(() => defaultBackupName(new Date(), language))
  const formId = useId()
  return (
    <Dialog
      title={t('Save a backup now')}
      yes={isBusy ? t('Saving…') : t('Save backup')}
      isBusy={isBusy}
      form={formId}
      onNo={onClose}
    >
      {isPreviewing && <p>{t('This saves your current design, not the backup you’re previewing.')}</p>}
      <form
        id={formId}
        className={styles.saveForm}
        onSubmit={(event) => {
          event.preventDefault()
          if (!isBusy) onSave(name)
        }}
      >
        <label htmlFor={`${formId}-name`}>{t('Name')}</label>
        <TextField
          id={`${formId}-name`}
          autoFocus
          maxLength={80}
          readOnly={isBusy}
          value={name}
          onFocus={(event) => event.target.select()}
          onChange={(event) => setName(event.target.value)}
        />
      </form>
    </Dialog>
  )
}
