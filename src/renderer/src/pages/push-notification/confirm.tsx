import { Button, Dialog } from '../../controls'
import { t } from '../../i18n/translate'
import styles from './confirm.module.css'

interface ConfirmProps {
  title: string
  text: string
  /** What it is about, in the merchant's own words. */
  detail?: string
  /** What the confirming button says. */
  action: string
  busy: boolean
  /** It takes something away. */
  danger?: boolean
  onCancel: () => void
  onConfirm: () => void
}

/** Asks before something reaches shoppers or is taken from them, and stays until that is done. */
export function Confirm({ title, text, detail, action, busy, danger = false, onCancel, onConfirm }: ConfirmProps) {
  return (
    <Dialog
      title={title}
      onClose={busy ? undefined : onCancel}
      actions={
        <>
          <Button disabled={busy} onClick={onCancel}>
            {t('Cancel')}
          </Button>
          <Button
            look={danger ? 'danger' : 'primary'}
            busy={busy}
            autoFocus
            // The key that opened this, held a little too long, must not say yes.
            onKeyDown={(event) => event.repeat && event.preventDefault()}
            onClick={onConfirm}
          >
            {action}
          </Button>
        </>
      }
    >
      <p>{text}</p>
      {detail && (
        <blockquote className={styles.detail} dir="auto">
          {detail}
        </blockquote>
      )}
    </Dialog>
  )
}
