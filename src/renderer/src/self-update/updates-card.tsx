import { type CSSProperties, useEffect, useId, useState } from 'react'
import { t } from '#i18n/translate'
import type { AppInfo, UpdateChannel, UpdaterSnapshot } from '#shared/app-state'
import { Button, Card, Notice, Select } from '#window/controls'
import { AutoUpdateOption } from './auto-update-option'
import { statusLine } from './status-line'
import styles from './updates-card.module.css'
import { useUpdates } from './use-updates'

/** The application's version, the update status and the update settings. */
export function UpdatesCard({ style }: { style?: CSSProperties }) {
  const [info, setInfo] = useState<AppInfo | null>(null)
  const snapshot = useUpdates()
  const [error, setError] = useState<string | null>(null)
  const channelId = useId()

  useEffect(() => void window.tessly.app.info().then(setInfo), [])

  async function setChannel(channel: UpdateChannel) {
    setError(null)
    try {
      await window.tessly.updates.setChannel(channel)
      setInfo(await window.tessly.app.info())
    } catch (error) {
      setError((error as Error).message)
    }
  }

  return (
    <Card title={t('Updates')} style={style}>
      <div className={styles.version}>
        <p>{info ? t('Version {version}', { version: info.version }) : t('Loading…')}</p>
        <small data-selectable="">{info && systemLine(info)}</small>
        <p className={styles.status} data-failed={snapshot?.state.status === 'error' || undefined} aria-live="polite">
          {statusLine(snapshot)}
        </p>
      </div>
      {info?.packaged !== false && (
        <>
          <div className={styles.actions}>
            <UpdateAction snapshot={snapshot} />
            <label htmlFor={channelId}>{t('Update channel')}</label>
            <Select
              id={channelId}
              value={info?.channel ?? 'latest'}
              options={[
                { value: 'latest', label: t('Stable') },
                { value: 'beta', label: t('Beta (early versions)') },
              ]}
              onChange={(channel) => void setChannel(channel)}
            />
          </div>
          {error !== null && <Notice tone="error">{error}</Notice>}
          <AutoUpdateOption />
        </>
      )}
    </Card>
  )
}

/** Formats system details, such as "Chrome 150.0.1.2 · linux x64". `engineVersion` has the form "Chrome/150.0.1.2". */
function systemLine({ engineVersion, platform, arch }: AppInfo): string {
  return `${engineVersion.replace('/', ' ')} · ${platform} ${arch}`
}

/** The button for the next step of an update: check, download or restart. The core sends the result as an event. */
function UpdateAction({ snapshot }: { snapshot: UpdaterSnapshot | null }) {
  const { updates } = window.tessly
  const status = snapshot?.state.status
  if (status === 'ready') {
    return (
      <Button variant="primary" onClick={() => void updates.install()}>
        {t('Restart to update')}
      </Button>
    )
  }
  if (status === 'available' && !snapshot?.autoUpdate) {
    return (
      <Button variant="primary" onClick={() => void updates.download()}>
        {t('Download update')}
      </Button>
    )
  }
  return (
    <Button disabled={status === 'checking' || status === 'downloading'} onClick={() => void updates.check()}>
      {t('Check for updates')}
    </Button>
  )
}
