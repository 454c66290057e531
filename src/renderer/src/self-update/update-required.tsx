import { t } from '#i18n/translate'
import type { UpdaterSnapshot } from '#shared/app-state'
import { Button } from '#window/controls'
import { appConfig } from '../app-config'
import { FullWindowLayout } from '../welcome/full-window-layout'
import { LogoMark } from '../welcome/logo-mark'
import { statusLine } from './status-line'
import styles from './update-required.module.css'

/** Replaces the whole window if this version is too old for the service. */
export function UpdateRequired({ snap }: { snap: UpdaterSnapshot }) {
  if (!snap.required) return null
  const { current, minVersion: min } = snap.required
  return (
    <FullWindowLayout>
      <LogoMark size={56} />
      <h1 className={styles.title}>{t('Update required')}</h1>
      <p className={styles.text}>
        {t(
          'This version of Tessaly-AI ({current}) is too old to keep working with Tessaly. Version {min} or newer is needed.',
          { current, min },
        )}
      </p>
      {snap.state.status === 'ready' ? (
        <Button variant="primary" size="large" onClick={() => void window.tessly.updates.install()}>
          {t('Restart to update')}
        </Button>
      ) : (
        <>
          <p className={styles.status} aria-live="polite">
            {statusLine(snap)}
          </p>
          <Button variant="primary" size="large" onClick={() => void window.tessly.openExternal(appConfig.TSL_WEB_URL)}>
            {t('Download the latest version')}
          </Button>
        </>
      )}
    </FullWindowLayout>
  )
}
