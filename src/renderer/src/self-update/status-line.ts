import { t } from '#i18n/translate'
import type { UpdaterSnapshot } from '#shared/app-state'

/** Returns a sentence that describes the update status. */
export function statusLine(snapshot: UpdaterSnapshot | null): string {
  if (!snapshot) return t('Checking…')
  const { state, autoUpdate } = snapshot
  switch (state.status) {
    case 'idle':
      return state.checkedAt ? t('You have the latest version.') : t('Not checked yet.')
    case 'checking':
      return t('Checking for updates…')
    case 'current':
      return t('You have the latest version.')
    case 'skipped':
      return t(
        'Version {version} didn’t start on this computer. You’ll keep your current version until the next update.',
        {
          version: state.version,
        },
      )
    case 'available':
      return autoUpdate
        ? t('Version {version} is available. Downloading…', { version: state.version })
        : t('Version {version} is available.', { version: state.version })
    case 'downloading':
      return t('Downloading version {version}… {percent}%', { version: state.version, percent: state.percent })
    case 'ready':
      return t('Version {version} is ready to install.', { version: state.version })
    case 'error':
      return t('Could not check for updates: {message}', { message: state.message })
    case 'unsupported':
      return t('Updates are for installed builds; this copy runs from source.')
  }
}
