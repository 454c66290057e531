import { t } from '#i18n/translate'
import { IconButton, Sentence } from '#window/controls'
import { type NotificationRecord, toneOf } from './notification-rules'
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
        <div key={toast.id} className={styles.toast} data-tone={toneOf(toast.type)}>
          <button type="button" className={styles.body} onClick={() => onOpen(toast)}>
            <strong>
              <Sentence>{toast.title}</Sentence>
            </strong>
            {toast.message && (
              <span>
                <Sentence>{toast.message}</Sentence>
              </span>
            )}
          </button>
          <IconButton icon="close" size="small" label={t('Dismiss')} onClick={() => onDismiss(toast)} />
        </div>
      ))}
    </div>
  )
}
