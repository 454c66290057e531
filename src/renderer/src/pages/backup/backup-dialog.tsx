import { type ReactNode, useId, useState } from 'react'
import type { Snapshot } from '#shared/backups'
import { Button, Dialog, TextField } from '../../controls'
import { t, useLanguage } from '../../i18n/translate'
import styles from './backup.module.css'
import { defaultBackupName } from './backup-words'

export type Question = { kind: 'save' } | { kind: 'delete' | 'restore'; snapshot: Snapshot }

interface BackupDialogProps {
  question: Question
  isBusy: boolean
  onSave: (name: string) => void
  onDelete: (snapshot: Snapshot) => void
  onRestore: (snapshot: Snapshot) => void
  onClose: () => void
}

/** What the merchant is asked before something happens to a backup. It stays until that has ended. */
export function BackupDialog({ question, isBusy, onSave, onDelete, onRestore, onClose }: BackupDialogProps) {
  const frame = { onClose: isBusy ? undefined : onClose }
  const actions = (main: ReactNode) => (
    <>
      <Button disabled={isBusy} onClick={onClose}>
        {t('Cancel')}
      </Button>
      {main}
    </>
  )
  if (question.kind === 'save') return <SaveDialog frame={frame} isBusy={isBusy} actions={actions} onSave={onSave} />

  const { kind, snapshot } = question
  const { name } = snapshot
  return kind === 'delete' ? (
    <Dialog
      {...frame}
      title={t('Delete this backup?')}
      actions={actions(
        <Button look="danger" autoFocus busy={isBusy} onClick={() => onDelete(snapshot)}>
          {isBusy ? t('Deleting…') : t('Delete')}
        </Button>,
      )}
    >
      <p>{t('“{name}” is deleted for good. Your current design does not change.', { name })}</p>
    </Dialog>
  ) : (
    <Dialog
      {...frame}
      title={t('Restore “{name}”?', { name })}
      actions={actions(
        <Button look="primary" autoFocus busy={isBusy} onClick={() => onRestore(snapshot)}>
          {isBusy ? t('Restoring…') : t('Restore')}
        </Button>,
      )}
    >
      <p>
        {t(
          'This replaces your current design with this backup. A backup of your current design is saved first so you can come back.',
        )}
      </p>
    </Dialog>
  )
}

interface SaveDialogProps {
  frame: { onClose?: () => void }
  isBusy: boolean
  actions: (main: ReactNode) => ReactNode
  onSave: (name: string) => void
}

function SaveDialog({ frame, isBusy, actions, onSave }: SaveDialogProps) {
  const language = useLanguage()
  const [name, setName] = useState(() => defaultBackupName(new Date(), language))
  const formId = useId()
  return (
    <Dialog
      {...frame}
      title={t('Save a backup now')}
      actions={actions(
        <Button type="submit" form={formId} look="primary" busy={isBusy}>
          {isBusy ? t('Saving…') : t('Save backup')}
        </Button>,
      )}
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
