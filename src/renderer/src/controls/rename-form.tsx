import { type KeyboardEvent, useRef, useState } from 'react'
import { t } from '#i18n/translate'
import { Button } from './button'
import { CancelButton } from './cancel-button'
import styles from './rename-form.module.css'
import { TextField } from './text-field'
import { useFocusReturn } from './use-focus-return'

interface RenameFormProps {
  name: string
  isBusy: boolean
  onSend: (name: string) => void
  onClose: () => void
}

/** An inline form to edit a name. Empty or unchanged names are not saved. */
export function RenameForm({ name, isBusy, onSend, onClose }: RenameFormProps) {
  const [draft, setDraft] = useState(name)
  const form = useRef<HTMLFormElement>(null)
  useFocusReturn(form)

  function send() {
    const newName = draft.trim()
    if (isBusy) return
    if (newName === '' || newName === name) onClose()
    else onSend(newName)
  }

  function onKeyDown(event: KeyboardEvent) {
    // Enter doesn't submit a form whose button is disabled, so it closes the form here.
    const shouldClose = event.key === 'Escape' || (event.key === 'Enter' && draft.trim() === '')
    if (!shouldClose || isBusy) return
    event.stopPropagation()
    onClose()
  }

  return (
    <form
      ref={form}
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        send()
      }}
    >
      <TextField
        autoFocus
        aria-label={t('Name')}
        maxLength={120}
        readOnly={isBusy}
        value={draft}
        onFocus={(event) => event.target.select()}
        onChange={(event) => setDraft(event.target.value)}
        onKeyDown={onKeyDown}
      />
      <div>
        <Button type="submit" variant="primary" busy={isBusy} disabled={draft.trim() === ''}>
          {t('Save')}
        </Button>
        <CancelButton isBusy={isBusy} onClick={onClose} />
      </div>
    </form>
  )
}
