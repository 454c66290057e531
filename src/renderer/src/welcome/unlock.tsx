import { useState } from 'react'
import { t } from '#i18n/translate'
import type { Session } from '#shared/account'
import { Button } from '#window/controls'
import { IS_MAC } from '../computer'
import { FullWindowLayout } from './full-window-layout'
import { LogoMark } from './logo-mark'
import styles from './steps.module.css'

/**
 * Explains that the system is about to ask for access to the keychain. The saved session is only read after “Continue”,
 * since reading it opens the system's dialog.
 */
export function Unlock({ onSession }: { onSession: (session: Session | null) => void }) {
  // Never reset, since another screen replaces this screen.
  const [pendingAction, setPendingAction] = useState<'load-session' | 'sign-out' | null>(null)

  async function loadSession() {
    setPendingAction('load-session')
    onSession(await window.tessly.auth.session())
  }

  async function signInAgain() {
    setPendingAction('sign-out')
    await window.tessly.auth.logout()
    onSession(null)
  }

  const isLoading = pendingAction === 'load-session'
  return (
    <FullWindowLayout>
      <div className={`${styles.step} ${styles.unlock}`}>
        <LogoMark size={56} />
        <h1>{t('Welcome back')}</h1>
        <p>
          {IS_MAC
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
          {isLoading ? t('Opening…') : t('Continue')}
        </Button>
        <Button variant="link" size="small" disabled={pendingAction !== null} onClick={signInAgain}>
          {t('Sign in again instead')}
        </Button>
      </div>
    </FullWindowLayout>
  )
}
