import { type KeyboardEvent, useEffect, useRef, useState } from 'react'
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
  /** Fits the form into one short line, without a button to cancel. */
  isCompact?: boolean
}

/** An inline form to edit a name. Empty or unchanged names are not saved. */
export function RenameForm({ name, isBusy, onSend, onClose, isCompact = false }: RenameFormProps) {
  const [draft, setDraft] = useState(name)
  const form = useRef<HTMLFormElement>(null)
  const field = useRef<HTMLInputElement>(null)
  useFocusReturn(form)
  // The field loses the focus while it is disabled, so it gets the focus again if the request fails.
  useEffect(() => {
    if (!isBusy) field.current?.focus()
  }, [isBusy])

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
        ref={field}
        aria-label={t('Name')}
        maxLength={120}
        disabled={isBusy}
        value={draft}
        onFocus={(event) => event.target.select()}
        onChange={(event) => setDraft(event.target.value)}
        onKeyDown={onKeyDown}
      />
      <div>
        <Button
          type="submit"
          variant={isCompact ? 'link' : 'primary'}
          size={isCompact ? 'small' : 'medium'}
          busy={isBusy}
          disabled={draft.trim() === ''}
        >
          {t('Save')}
        </Button>
        {!isCompact && <CancelButton isBusy={isBusy} onClick={onClose} />}
      </div>
    </form>
  )
}
