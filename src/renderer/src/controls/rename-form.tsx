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
  const [typed, setTyped] = useState(name)
  const form = useRef<HTMLFormElement>(null)
  useFocusReturn(form)

  function send() {
    const newName = typed.trim()
    if (isBusy) return
    if (newName === '' || newName === name) onClose()
    else onSend(newName)
  }

  function onKeyDown(event: KeyboardEvent) {
    // Enter doesn't submit a form whose button is disabled, so it closes the form here.
    const leaves = event.key === 'Escape' || (event.key === 'Enter' && typed.trim() === '')
    if (!leaves || isBusy) return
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
        value={typed}
        onFocus={(event) => event.target.select()}
        onChange={(event) => setTyped(event.target.value)}
        onKeyDown={onKeyDown}
      />
      <div>
        <Button type="submit" look="primary" busy={isBusy} disabled={typed.trim() === ''}>
          {t('Save')}
        </Button>
        <CancelButton isBusy={isBusy} onClick={onClose} />
      </div>
    </form>
  )
}
