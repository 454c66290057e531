import { t } from '#i18n/translate'
import { useReleaseStatus } from '#window/status'
import { TabIcon } from '../../../sidebar/tab-icons'
import { useCanEditStore } from '../../../stores/store-context'
import { sendWindowEvent } from '../../../window-events'
import styles from './ota-glow.module.css'

/** Shows how many design changes have not been sent to the app's customers yet, and opens the page that sends them. */
export function OtaGlow({ storeId }: { storeId: string }) {
  const mayChange = useCanEditStore()
  const status = useReleaseStatus(storeId)
  const n = status?.ota.count ?? 0
  // Without a finished build there is nobody to send the changes to, and no page for it.
  if (!status?.latestBuild || status.detailFailed || n === 0) return null
  // Merchants with view-only access can't send the changes. They see them on the page itself.
  if (!mayChange) return null
  const label =
    n === 1 ? t('1 change ready to send. Open Push OTA') : t('{n} changes ready to send. Open Push OTA', { n })
  return (
    <button
      type="button"
      className={styles.glow}
      title={label}
      aria-label={label}
      onClick={() => sendWindowEvent('tsl-open-updates')}
    >
      <TabIcon tab="updates" />
      <span>{n > 99 ? '99+' : n}</span>
    </button>
  )
}
