import { type FormEvent, type ReactNode, useState } from 'react'
import { Button, LeaveButton, takeLostFocus } from '../../controls'
import { t } from '../../i18n/translate'
import styles from './settings.module.css'
import { type CardState, OutcomeLine } from './settings-card'

interface ConnectionProps<Value> {
  /** It says `inside` what came of its actions. */
  card: CardState<Value>
  isOpen: boolean
  onOpen: (isOpen: boolean) => void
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
export function Connection<Value>(props: ConnectionProps<Value>) {
  const { card, isOpen, onOpen, label, end, onSend, aside, children } = props
  const { isBusy } = card
  // The focus goes along only from here on: a form that was left open on an earlier visit doesn't call for it.
  const [wasOpenAtFirst] = useState(isOpen)
  const [wasTurned, setWasTurned] = useState(false)
  if (isOpen !== wasOpenAtFirst && !wasTurned) setWasTurned(true)

  function send(event: FormEvent) {
    event.preventDefault()
    if (!isBusy) onSend()
  }

  /** What was said of the last try is over with it. */
  function turn(open: boolean) {
    if (!isBusy) card.forgetOutcome()
    onOpen(open)
  }

  const outcome = <OutcomeLine card={card} place="inside" />
  if (!isOpen) {
    return (
      <>
        <div className={styles.actions}>
          <Button ref={wasTurned ? takeLostFocus : undefined} disabled={isBusy} onClick={() => turn(true)}>
            {label}
          </Button>
          {end && (
            <Button look="danger" disabled={isBusy} onClick={end.onPress}>
              {end.label}
            </Button>
          )}
        </div>
        {outcome}
      </>
    )
  }
  return (
    <form ref={wasTurned ? beginWriting : undefined} className={styles.form} onSubmit={send}>
      {children}
      {outcome}
      <div className={styles.actions}>
        {aside}
        <LeaveButton isBusy={isBusy} onClick={() => turn(false)} />
        <Button type="submit" look="primary" busy={isBusy}>
          {isBusy ? t('Connecting…') : t('Connect')}
        </Button>
      </div>
    </form>
  )
}

const beginWriting = (form: HTMLFormElement | null) => form?.querySelector('input')?.focus()
