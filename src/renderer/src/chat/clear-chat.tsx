import { useState } from 'react'
import { t } from '#i18n/translate'
import { Button, Dialog } from '#window/controls'
import styles from './clear-chat.module.css'

export function ClearChatButton({ disabled, onClear }: { disabled: boolean; onClear: () => void }) {
  const [isConfirming, setConfirming] = useState(false)
  const title = disabled
    ? t('Wait until the assistant finishes')
    : t('Clear this store’s chat; the assistant keeps a short summary of your design')

  function clear() {
    setConfirming(false)
    // An automatic request may have started a reply since the dialog was opened.
    if (!disabled) onClear()
  }

  return (
    <header className={styles.head}>
      <Button variant="link" size="small" disabled={disabled} title={title} onClick={() => setConfirming(true)}>
        {t('Clear chat')}
      </Button>
      {isConfirming && (
        <Dialog title={t('Clear chat')} yes={t('Clear chat')} onYes={clear} onNo={() => setConfirming(false)}>
          <p>{t('Clear this chat? The assistant keeps a short summary of your design.')}</p>
        </Dialog>
      )}
    </header>
  )
}
