import { t } from '#i18n/translate'
import { BidiText, IconButton } from '#window/controls'
import { type NotificationRecord, tone } from './notification-rules'
import styles from './toasts.module.css'

interface ToastsProps {
  toasts: readonly NotificationRecord[]
  onOpen: (toast: NotificationRecord) => void
  onDismiss: (toast: NotificationRecord) => void
}

/** New notifications, in the bottom corner of the window. */
export function Toasts({ toasts, onOpen, onDismiss }: ToastsProps) {
  return (
    <div className={styles.toasts} aria-live="polite">
      {toasts.map((toast) => (
        <div key={toast.id} className={styles.toast} data-tone={tone(toast.type)}>
          <button type="button" className={styles.body} onClick={() => onOpen(toast)}>
            <strong>
              <BidiText>{toast.title}</BidiText>
            </strong>
            {toast.message && (
              <span>
                <BidiText>{toast.message}</BidiText>
              </span>
            )}
          </button>
          <IconButton icon="close" size="small" label={t('Dismiss')} onClick={() => onDismiss(toast)} />
        </div>
      ))}
    </div>
  )
}
