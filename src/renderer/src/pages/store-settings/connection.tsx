import { type FormEvent, type ReactNode, useState } from 'react'
import { Button, LeaveButton, takeLostFocus } from '../../controls'
import { t } from '../../i18n/translate'
import styles from './settings.module.css'

interface ConnectionProps {
  isOpen: boolean
  onOpen: (isOpen: boolean) => void
  isBusy: boolean
  /** What opens the form. */
  label: string
  /** What ends the connection; only while there is one. */
  end?: { label: string; onPress: () => void } | false
  onSend: () => void
  /** Leads to where the merchant finds what the form asks for. */
  aside?: ReactNode
  /** The fields. */
  children: ReactNode
}

/** The way to an account or a server of the merchant's own: buttons, or the form in their place. */
export function Connection({ isOpen, onOpen, isBusy, label, end, onSend, aside, children }: ConnectionProps) {
  const [wasOpen, setWasOpen] = useState(false)
  if (isOpen && !wasOpen) setWasOpen(true)

  function send(event: FormEvent) {
    event.preventDefault()
    if (!isBusy) onSend()
  }

  if (!isOpen) {
    return (
      <div className={styles.actions}>
        <Button ref={wasOpen ? takeLostFocus : undefined} disabled={isBusy} onClick={() => onOpen(true)}>
          {label}
        </Button>
        {end && (
          <Button look="danger" disabled={isBusy} onClick={end.onPress}>
            {end.label}
          </Button>
        )}
      </div>
    )
  }
  return (
    <form className={styles.form} onSubmit={send}>
      {children}
      <div className={styles.actions}>
        {aside}
        <LeaveButton isBusy={isBusy} onClick={() => onOpen(false)} />
        <Button type="submit" look="primary" busy={isBusy}>
          {isBusy ? t('Connecting…') : t('Connect')}
        </Button>
      </div>
    </form>
  )
}
