import { type FormEvent, type ReactNode, useState } from 'react'
import { t } from '#i18n/translate'
import { Button, CancelButton, restoreLostFocus } from '#window/controls'
import styles from './settings.module.css'
import { OutcomeNotice, type SettingsCardState } from './settings-card'

interface ConnectionFormProps<Value> {
  /** The card's state, from `useStoreSetting` with `noticePosition: 'inside'`: results then appear next to the form. */
  card: SettingsCardState<Value>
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
export function ConnectionForm<Value>(props: ConnectionFormProps<Value>) {
  const { card, isOpen, onToggle, label, disconnect, onSubmit, children } = props
  const { isBusy } = card
  // Only move the focus after the merchant has opened the form.
  const [wasOpened, setWasOpened] = useState(isOpen)
  if (isOpen && !wasOpened) setWasOpened(true)

  function handleSubmit(event: FormEvent) {
    event.preventDefault()
    if (!isBusy) onSubmit()
  }

  const outcome = <OutcomeNotice card={card} position="inside" />
  if (!isOpen) {
    return (
      <>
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
        {outcome}
      </>
    )
  }
  return (
    <form ref={focusFirstField} className={styles.form} onSubmit={handleSubmit}>
      {children}
      {outcome}
      <div className={styles.actions}>
        <CancelButton isBusy={isBusy} onClick={() => onToggle(false)} />
        <Button type="submit" variant="primary" busy={isBusy}>
          {isBusy ? t('Connecting…') : t('Connect')}
        </Button>
      </div>
    </form>
  )
}

const focusFirstField = (form: HTMLFormElement | null) => form?.querySelector('input')?.focus()
