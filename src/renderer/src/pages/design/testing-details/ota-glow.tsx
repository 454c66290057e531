import { t } from '../../../i18n/translate'
import { TabIcon } from '../../../sidebar/tab-icons'
import { useReleaseStatus } from '../../../status'
import { useMayChange } from '../../../stores/store-context'
import { sendWindowEvent } from '../../../window-events'
import styles from './ota-glow.module.css'

/** Says that design changes wait for the app's customers, and leads to where they are sent. */
export function OtaGlow({ storeId }: { storeId: string }) {
  const mayChange = useMayChange()
  const status = useReleaseStatus(storeId)
  const n = status?.ota.count ?? 0
  // Without a finished build there is nobody to send them to, and no page for it.
  if (!status?.latestBuild || status.detailFailed || n === 0) return null
  // Whoever may only look can't send them either. They stand on the page itself.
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
