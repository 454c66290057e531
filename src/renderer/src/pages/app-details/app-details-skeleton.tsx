import { t } from '#i18n/translate'
import styles from './app-details-skeleton.module.css'

/** Placeholders of the same size as the content, which prevent a layout shift when the app details have loaded. */
export function AppDetailsSkeleton() {
  return (
    <section aria-busy="true" aria-label={t('Loading…')} className={styles.loading}>
      <header>
        <i />
        <i />
        <i />
      </header>
      {['name', 'icons', 'notification'].map((card) => (
        <div key={card}>
          <i />
          <span />
          <span />
        </div>
      ))}
    </section>
  )
}
