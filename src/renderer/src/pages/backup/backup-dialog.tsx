import { useId, useState } from 'react'
import { t, useLanguage } from '#i18n/translate'
import type { Snapshot } from '#shared/backups'
import { Dialog, TextField } from '#window/controls'
import styles from './backup-dialog.module.css'
import { defaultBackupName } from './backup-labels'

export type BackupAction = { kind: 'save' } | { kind: 'delete' | 'restore'; snapshot: Snapshot }

interface BackupDialogProps {
  action: BackupAction
  isBusy: boolean
  onSave: (name: string) => void
  onDelete: (snapshot: Snapshot) => void
  onRestore: (snapshot: Snapshot) => void
  onClose: () => void
}

/** A dialog that asks before a backup is saved, deleted or restored. Stays open until the change is finished. */
export function BackupDialog({ action, isBusy, onSave, onDelete, onRestore, onClose }: BackupDialogProps) {
  if (action.kind === 'save') {
    return <SaveDialog isBusy={isBusy} onSave={onSave} onClose={onClose} />
  }

  const { kind, snapshot } = action
  const { name } = snapshot
  return kind === 'delete' ? (
    <Dialog
      title={t('Delete this backup?')}
      yes={isBusy ? t('Deleting…') : t('Delete')}
      isDanger
      isBusy={isBusy}
      onYes={() => onDelete(snapshot)}
      onNo={onClose}
    >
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
      <p>
        {t(
          'This replaces your current design with this backup. A backup of your current design is saved first so you can come back.',
        )}
      </p>
    </Dialog>
  )
}

type SaveDialogProps = Pick<BackupDialogProps, 'isBusy' | 'onSave' | 'onClose'>

function SaveDialog({ isBusy, onSave, onClose }: SaveDialogProps) {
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
