import { t, tr } from '#i18n/translate'
import { Button, Icon, restoreLostFocus } from '#window/controls'
import styles from './connect-bar.module.css'
import type { ReplyLocation } from './talk/chat-context'
import { CONNECT_STORE_PROMPT } from './use-connect'

interface ConnectStoreBarProps {
  replyLocation: ReplyLocation
  onConnect: () => void
  onStop: () => void
}

/** Replaces the composer until the store is connected. */
export function ConnectStoreBar({ replyLocation, onConnect, onStop }: ConnectStoreBarProps) {
  return (
    <div className={styles.bar}>
      <Icon name="lock" />
      <p>{t('Connect this store to start designing')}</p>
      {replyLocation === 'here' ? (
        <Button size="small" icon="stop" onClick={onStop}>
          {t('Stop')}
        </Button>
      ) : (
        <Button ref={restoreLostFocus} size="small" disabled={replyLocation !== null} onClick={onConnect}>
          {tr(CONNECT_STORE_PROMPT)}
        </Button>
      )}
    </div>
  )
}
