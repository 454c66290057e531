import { t } from '#i18n/translate'
import styles from './app-details-skeleton.module.css'

/** Placeholders of the same size as the cards, which prevent a layout shift when the app details have loaded. */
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
