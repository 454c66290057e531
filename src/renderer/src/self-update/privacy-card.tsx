import { type CSSProperties, useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import type { AppInfo } from '#shared/app-state'
import { Button, Card, Notice } from '#window/controls'
import { CheckboxOption } from './checkbox-option'
import styles from './privacy-card.module.css'

/** Settings for crash reports and usage statistics, and buttons for the diagnostics and the log file. */
export function PrivacyCard({ style }: { style?: CSSProperties }) {
  const [info, setInfo] = useState<AppInfo | null>(null)
  const [savedTo, setSavedTo] = useState<string | null>(null)
  const [error, setError] = useState<string | null>(null)
  const { app } = window.tessly

  useEffect(() => void window.tessly.app.info().then(setInfo), [])

  async function saveDiagnostics() {
    setError(null)
    const result = await app.saveDiagnostics()
    if (!result.ok) setError(result.error)
    else if (result.value) setSavedTo(result.value)
  }

  return (
    <Card title={t('Privacy and support')} style={style}>
      <div className={styles.options}>
        {info?.crashReportsAvailable && (
          <CheckboxOption
            label={t('Send anonymous crash reports')}
            note={t(
              'Helps us fix crashes. No names, emails, store data or chats are included. Takes full effect after a restart.',
            )}
            checked={info.telemetry}
            onChange={(on) => app.setCrashReports(on).then(setInfo)}
          />
        )}
        {info?.analyticsAvailable && (
          <CheckboxOption
            label={t('Share anonymous usage statistics')}
            note={t(
              'Which screens are used, so we can improve the app. No names, emails, store data or chats are included.',
            )}
            checked={info.analytics}
            onChange={(on) => app.setAnalytics(on).then(setInfo)}
          />
        )}
        <p>
          {t(
            'Need help? Save a file with your versions and recent log (no sign-in, store or chat data) and send it to support.',
          )}
        </p>
        <div className={styles.actions}>
          <Button onClick={() => void saveDiagnostics()}>{t('Save diagnostics')}</Button>
          <Button onClick={() => void app.openLogs()}>{t('Show log file')}</Button>
        </div>
        {error !== null && <Notice tone="error">{error}</Notice>}
        {error === null && savedTo !== null && <Notice tone="ok">{t('Saved to {path}', { path: savedTo })}</Notice>}
      </div>
    </Card>
  )
}
