import { t } from '#i18n/translate'
import { useReleaseStatus } from '#window/status'
import { TabIcon } from '../../../sidebar/tab-icons'
import { sendWindowEvent } from '../../../window-events'
import styles from './ota-glow.module.css'

/** Badge with the number of design changes that customers don't have yet. Opens the page that sends them. */
export function OtaGlow({ storeId }: { storeId: string }) {
  const status = useReleaseStatus(storeId)
  const changeCount = status?.ota.count ?? 0
  if (!status || status.detailFailed || changeCount === 0) return null
  const label = t('{n} changes ready to send. Open Push OTA', { n: changeCount })
  return (
    <button
      type="button"
      className={styles.glow}
      title={label}
      aria-label={label}
      onClick={() => sendWindowEvent('tsl-open-updates')}
    >
      <TabIcon tab="updates" />
      <span>{changeCount > 99 ? '99+' : changeCount}</span>
    </button>
  )
}
