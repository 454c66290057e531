import { t } from '#i18n/translate'
import type { ChangeDelivery } from '#shared/app-details'
import styles from './delivery-tag.module.css'

/** Shows whether changes to a setting reach customers with an update or only with a new build. */
export function DeliveryTag({ via }: { via: ChangeDelivery }) {
  const [label, meaning] =
    via === 'ota'
      ? [t('Push OTA'), t('Customers get it with the next Push OTA update, no store review.')]
      : [t('New build'), t('Customers get it with the next build and store release.')]
  return (
    <span className={styles.tag} data-via={via} title={meaning}>
      {label}
    </span>
  )
}
