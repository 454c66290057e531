import { Button, Icon, takeLostFocus } from '../controls'
import { t, tr } from '../i18n/translate'
import styles from './chat-view.module.css'
import { CONNECT_REQUEST } from './use-connect'

interface ConnectBarProps {
  running: boolean
  busyElsewhere: boolean
  /** Missing while the buttons of a card above do it. */
  onConnect: (() => void) | undefined
  onStop: () => void
}

/** Stands in place of the composer while the store must be connected first. */
export function ConnectBar({ running, busyElsewhere, onConnect, onStop }: ConnectBarProps) {
  return (
    <div className={styles.connect}>
      <Icon name="lock" />
      <p>{t('Connect this store to start designing')}</p>
      {running ? (
        <Button size="small" icon="stop" onClick={onStop}>
          {t('Stop')}
        </Button>
      ) : (
        onConnect && (
          <Button ref={takeLostFocus} size="small" disabled={busyElsewhere} onClick={onConnect}>
            {tr(CONNECT_REQUEST)}
          </Button>
        )
      )}
    </div>
  )
}
