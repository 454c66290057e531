import { t } from '#i18n/translate'
import type { UpdaterSnapshot } from '#shared/app-state'
import { Icon } from '#window/controls'
import { sendWindowEvent } from '../window-events'
import styles from './update-button.module.css'

/** The sidebar's “Update” button, shown when a new version is ready to download or install. */
export function UpdateButton({ snap }: { snap: UpdaterSnapshot | null }) {
  const pendingUpdate = snap && getPendingUpdate(snap)
  if (!pendingUpdate) return null
  return (
    <button
      type="button"
      className={styles.update}
      title={pendingUpdate.title}
      aria-label={pendingUpdate.title}
      onClick={() => void pendingUpdate.act()}
    >
      <Icon name="download" size={17} />
      {t('Update')}
      <span className={styles.dot} aria-hidden="true" />
    </button>
  )
}

function getPendingUpdate({ state, autoUpdate }: UpdaterSnapshot): { title: string; act: () => Promise<void> } | null {
  const { updates } = window.tessly
  if (state.status === 'ready') {
    const text = t('A new version ({version}) is ready.', { version: state.version })
    return { title: `${text} ${t('Restart to update')}`, act: restartToUpdate }
  }
  if (state.status === 'available' && !autoUpdate) {
    const text = t('Version {version} is available.', { version: state.version })
    return { title: `${text} ${t('Download update')}`, act: updates.download }
  }
  return null
}

function restartToUpdate(): Promise<void> {
  // The core waits only for running saves before it quits, so send all pending edits first.
  sendWindowEvent('tsl-leaving')
  return window.tessly.updates.install()
}
