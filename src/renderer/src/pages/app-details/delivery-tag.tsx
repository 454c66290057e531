import type { Delivery } from '#shared/app-details'
import { t } from '../../i18n/translate'
import { useReleaseStatus } from '../../status'
import { useCurrentStoreId } from '../../stores/store-context'
import styles from './delivery-tag.module.css'

/** How a change reaches customers, beside what is changed. */
export function DeliveryTag({ via }: { via: Delivery }) {
  const [storeId] = useCurrentStoreId()
  // Said in colour only when it matters: something was changed, and customers don't have it.
  const isWaiting = (useReleaseStatus(storeId)?.[via].count ?? 0) > 0
  const [label, meaning] =
    via === 'ota'
      ? [t('Push OTA'), t('Customers get it with the next Push OTA update, no store review.')]
      : [t('New build'), t('Customers get it with the next build and store release.')]
  return (
    <span className={styles.tag} data-via={via} data-waiting={isWaiting || undefined} title={meaning}>
      {label}
    </span>
  )
}
