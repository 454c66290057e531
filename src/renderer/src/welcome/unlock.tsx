import { useState } from 'react'
import { t } from '#i18n/translate'
import type { Session } from '#shared/account'
import { BidiText, Button } from '#window/controls'
import { isMac } from '../computer'
import { FullWindowLayout } from './full-window-layout'
import { LogoMark } from './logo-mark'
import styles from './steps.module.css'

/** After this time, a message says that the service is slow. A response usually takes a second. */
const SLOW_MS = 10_000

/**
 * Explains that the system is about to ask for access to the keychain. The saved session is only read after “Continue”,
 * since reading it opens the system's dialog.
 */
export function Unlock({ onSession }: { onSession: (session: Session | null) => void }) {
  // Not reset after a success, since another screen replaces this screen.
  const [pendingAction, setPendingAction] = useState<'load-session' | 'sign-out' | null>(null)
  const [isSlow, setSlow] = useState(false)
  const [error, setError] = useState<string | null>(null)

  async function loadSession() {
    setPendingAction('load-session')
    setError(null)
    const timer = setTimeout(() => setSlow(true), SLOW_MS)
    const result = await window.tessly.auth.session()
    clearTimeout(timer)
    setSlow(false)
    if (result.ok) return onSession(result.value)
    setPendingAction(null)
    setError(result.error)
  }

  async function signInAgain() {
    setPendingAction('sign-out')
    await window.tessly.auth.logout()
    onSession(null)
  }

  const isLoading = pendingAction === 'load-session'
  const continueLabel = error === null ? t('Continue') : t('Try again')
  return (
    <FullWindowLayout>
      <div className={`${styles.step} ${styles.unlock}`}>
        <LogoMark size={56} />
        <h1>{t('Welcome back')}</h1>
        <p>
          {isMac
            ? t(
                'Tessaly-AI keeps your Tessaly sign-in in your Mac keychain, so no one else can read it. macOS will ask you once to allow that: choose “Always Allow” and it will not ask again.',
              )
            : t(
                'Tessaly-AI keeps your Tessaly sign-in in your computer’s secure storage, so no one else can read it. Your computer may ask you to allow that once.',
              )}
        </p>
        <Button
          variant="primary"
          size="large"
          autoFocus
          busy={isLoading}
          disabled={pendingAction === 'sign-out'}
          onClick={loadSession}
        >
          {isLoading ? t('Opening…') : continueLabel}
        </Button>
        {isSlow && <p role="status">{t('Tessaly is taking longer than usual to respond.')}</p>}
        {error !== null && (
          <p role="alert" className={styles.error}>
            <BidiText>{error}</BidiText>
          </p>
        )}
        <Button variant="link" size="small" disabled={pendingAction !== null} onClick={signInAgain}>
          {t('Sign in again instead')}
        </Button>
      </div>
    </FullWindowLayout>
  )
}
