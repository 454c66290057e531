import { t } from '#i18n/translate'
import styles from './app-details-skeleton.module.css'

/** A skeleton of the cards in their final sizes, so that nothing jumps when the app details are loaded. */
export function AppDetailsSkeleton() {
  return (
    <section aria-busy="true" aria-label={t('Loading…')} className={styles.loading}>
      <div data-card="name">
        <i />
        <span />
      </div>
      <div data-card="icons">
        <i />
        <span />
        <span />
      </div>
      <div>
        <i />
      </div>
    </section>
  )
}
