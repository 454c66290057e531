import { useCallback, useEffect, useState } from 'react'
import type { ClaudeStatus } from '../../../shared/app-state'
import { addresses } from '../addresses'
import { Button, Icon, Spinner } from '../controls'
import { t } from '../i18n/translate'
import styles from './steps.module.css'

interface ClaudeStepProps {
  /** Null until it has been read once. */
  status: ClaudeStatus | null
  onStatus: (status: ClaudeStatus) => void
}

/** Finds the merchant's own Claude Code and signs it in. Nothing here holds them up. */
export function ClaudeStep({ status, onStatus }: ClaudeStepProps) {
  const [signingIn, setSigningIn] = useState(false)
  const check = useCallback(() => void window.tessly.claude.status().then(onStatus), [onStatus])
  useEffect(check, [check])

  async function signIn() {
    setSigningIn(true)
    onStatus(await window.tessly.claude.login())
    setSigningIn(false)
  }

  return (
    <>
      <h1>{t('Connect Claude Code')}</h1>
      <p>{t('Tessaly-AI uses the Claude Code on this computer to make the changes you ask for.')}</p>
      <div className={styles.claude}>
        {!status && (
          <p className={styles.checking}>
            <Spinner /> {t('Checking…')}
          </p>
        )}
        {status && !status.installed && (
          <>
            <p data-selectable="">
              {t('Claude Code is not installed on this computer. Install it from {url}, then check again.', {
                url: addresses.TSL_CLAUDE_CODE_URL.replace(/^https?:\/\//, ''),
              })}
            </p>
            <Button icon="refresh" onClick={check}>
              {t('Check again')}
            </Button>
          </>
        )}
        {status?.loggedIn && (
          <p className={styles.signedIn}>
            <Icon name="check" />
            {[t('Signed in'), status.detail].filter(Boolean).join(' · ')}
          </p>
        )}
        {status?.installed && !status.loggedIn && (
          <Button look="primary" size="large" busy={signingIn} onClick={signIn}>
            {signingIn ? t('Finish signing in in your browser…') : t('Sign in to Claude Code')}
          </Button>
        )}
      </div>
    </>
  )
}
