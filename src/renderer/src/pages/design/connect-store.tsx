import { useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { Button, Icon } from '#window/controls'
import { usePolling } from '#window/data'
import styles from './connect-store.module.css'

/** Polling interval for the store's status, which changes once the merchant has connected the store in the browser. */
const CHECK_EVERY_MS = 8_000
const CHECKING_LABEL_MS = 1_500

interface ConnectStoreProps {
  store: StoreSummary
  /** Whether the assistant is replying, in any store's chat. Connecting is disabled meanwhile. */
  busy: boolean
  onConnect: () => void
  onCheck: () => Promise<void>
}

/** Shown instead of the preview until the store is connected to the service. */
export function ConnectStore({ store, busy, onConnect, onCheck }: ConnectStoreProps) {
  usePolling(onCheck, CHECK_EVERY_MS)
  const isShopify = store.platform?.toUpperCase() === 'SHOPIFY'
  return (
    <section className={styles.card}>
      <span className={styles.icon}>
        <Icon name="link" size={24} />
      </span>
      <p className={styles.label}>{t('Not connected yet')}</p>
      <h2>{t('Connect {name}', { name: store.name })}</h2>
      <p>
        {isShopify
          ? t(
              'Approve Tessaly in your Shopify admin. Your app then shows your real products, and you can start designing.',
            )
          : t(
              'Approve Tessaly in your WordPress admin; it installs the Tessaly plugin for you. Your app then shows your real products, and you can start designing.',
            )}
      </p>
      <ol>
        <li>{t('Press Connect my store')}</li>
        <li>{isShopify ? t('Approve Tessaly in Shopify') : t('Sign in to WordPress and approve Tessaly')}</li>
        <li>{t('Come back here; the preview appears on its own')}</li>
      </ol>
      <div className={styles.actions}>
        <Button variant="primary" size="large" disabled={busy} onClick={onConnect}>
          {t('Connect my store')}
        </Button>
        <CheckButton onCheck={onCheck} />
      </div>
    </section>
  )
}

function CheckButton({ onCheck }: { onCheck: () => void }) {
  const [isChecking, setChecking] = useState(false)
  useEffect(() => {
    if (!isChecking) return
    const timer = setTimeout(() => setChecking(false), CHECKING_LABEL_MS)
    return () => clearTimeout(timer)
  }, [isChecking])

  function check() {
    setChecking(true)
    onCheck()
  }

  return (
    <Button variant="link" disabled={isChecking} onClick={check}>
      {isChecking ? t('Checking…') : t('Check again')}
    </Button>
  )
}
