import { t } from '../../i18n/translate'
import styles from './loading.module.css'

/** Stands where the page will be, in its size, so that nothing jumps when the app's record is there. */
export function Loading() {
  return (
    <section aria-busy="true" aria-label={t('Loading…')} className={styles.loading}>
      <i />
      <i />
      <i />
      {['name', 'icons', 'launch'].map((card) => (
        <div key={card}>
          <i />
          <span />
          <span />
        </div>
      ))}
    </section>
  )
}
