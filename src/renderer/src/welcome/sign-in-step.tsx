import { useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import type { Session } from '#shared/account'
import { BidiText, Button, restoreLostFocus } from '#window/controls'
import { LogoMark } from './logo-mark'
import styles from './steps.module.css'

interface SignInStepProps {
  title: string
  /** Why the merchant has to sign in again; null if there is no reason to show. */
  reason: string | null
  onSignedIn: (session: Session) => void
}

/** Opens the sign-in page in the browser, and shows the code that the merchant has to type there. */
export function SignInStep({ title, reason, onSignedIn }: SignInStepProps) {
  const [isWaiting, setWaiting] = useState(false)
  const [code, setCode] = useState<string | null>(null)
  const [error, setError] = useState(reason)

  useEffect(() => window.tessly.auth.onLoginCode(setCode), [])

  async function signIn() {
    setWaiting(true)
    setError(null)
    const result = await window.tessly.auth.loginInBrowser()
    setWaiting(false)
    setCode(null)
    if (result.ok) onSignedIn(result.value)
    else setError(result.error)
  }

  return (
    <>
      <LogoMark size={56} />
      <h1>{title}</h1>
      <div className={styles.signIn}>
        {isWaiting ? (
          <div className={styles.waiting}>
            <p>{t('Finish signing in in your browser, then come back here.')}</p>
            {code !== null && (
              <>
                <p>{t('Type this code in the browser:')}</p>
                {/* `dir` keeps the two halves in order in right-to-left languages. */}
                <output dir="ltr" className={styles.code} aria-label={[...code].join(' ')}>
                  {`${code.slice(0, 3)} ${code.slice(3)}`}
                </output>
              </>
            )}
            <Button onClick={() => void window.tessly.auth.cancelLogin()}>{t('Cancel')}</Button>
          </div>
        ) : (
          // After a failed attempt, the button takes over the focus from “Cancel”.
          <Button ref={error === reason ? undefined : restoreLostFocus} variant="primary" size="large" onClick={signIn}>
            {t('Sign in with Tessaly')}
          </Button>
        )}
        {error !== null && (
          <p role="alert" className={styles.error}>
            <BidiText>{error}</BidiText>
          </p>
        )}
        <p className={styles.note}>{t('Opens Tessaly in your browser. No account yet? You can create one there.')}</p>
      </div>
    </>
  )
}
