import { type FormEvent, type ReactNode, useState } from 'react'
import { t } from '#i18n/translate'
import { Button, CancelButton, restoreLostFocus } from '#window/controls'
import styles from './settings.module.css'

interface ConnectionFormProps {
  isBusy: boolean
  isOpen: boolean
  onToggle: (isOpen: boolean) => void
  /** The label of the button that opens the form. */
  label: string
  /** The button that disconnects, if something is connected. */
  disconnect?: { label: string; onClick: () => void } | false
  onSubmit: () => void
  /** The fields of the form. */
  children: ReactNode
}

/** Connects the merchant's own account or server. Shows buttons, which are replaced by the form while it is open. */
export function ConnectionForm(props: ConnectionFormProps) {
  const { isBusy, isOpen, onToggle, label, disconnect, onSubmit, children } = props
  // Only move the focus after the merchant has opened the form.
  const [wasOpened, setWasOpened] = useState(isOpen)
  if (isOpen && !wasOpened) setWasOpened(true)

  function handleSubmit(event: FormEvent) {
    event.preventDefault()
    if (!isBusy) onSubmit()
  }

  if (!isOpen) {
    return (
      <div className={styles.actions}>
        <Button ref={wasOpened ? restoreLostFocus : undefined} disabled={isBusy} onClick={() => onToggle(true)}>
          {label}
        </Button>
        {disconnect && (
          <Button variant="danger" disabled={isBusy} onClick={disconnect.onClick}>
            {disconnect.label}
          </Button>
        )}
      </div>
    )
  }
  return (
    <form ref={focusFirstField} className={styles.form} onSubmit={handleSubmit}>
      {children}
      <div className={styles.actions}>
        <Button type="submit" variant="primary" busy={isBusy}>
          {isBusy ? t('Connecting…') : t('Connect')}
        </Button>
        <CancelButton isBusy={isBusy} onClick={() => onToggle(false)} />
      </div>
    </form>
  )
}

const focusFirstField = (form: HTMLFormElement | null) => form?.querySelector('input')?.focus()
