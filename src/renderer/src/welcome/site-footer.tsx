import { t } from '#i18n/translate'
import { Icon } from '#window/controls'
import { appConfig } from '../app-config'
import corvennaMark from '../assets/brand/corvenna-mark.svg'
import styles from './site-footer.module.css'

export function SiteFooter() {
  const email = appConfig.TSL_SUPPORT_EMAIL
  return (
    <footer className={styles.footer}>
      <span className={styles.maker}>
        <img src={corvennaMark} width={14} height={14} alt="" draggable={false} />
        <span>
          {t('A product of')}{' '}
          <a href={appConfig.TSL_MAKER_URL} target="_blank" rel="noreferrer">
            Corvenna
          </a>
        </span>
      </span>
      <nav aria-label={t('Contact')} className={styles.contact}>
        <a href={`mailto:${email}`} title={email} aria-label={t('Email {address}', { address: email })}>
          <Icon name="mail" />
        </a>
        <a
          href={appConfig.TSL_INSTAGRAM_URL}
          target="_blank"
          rel="noreferrer"
          title={t('{handle} on Instagram', { handle: appConfig.TSL_INSTAGRAM_HANDLE })}
          aria-label={t('{handle} on Instagram', { handle: 'Tessaly' })}
        >
          <Icon name="camera" />
        </a>
      </nav>
    </footer>
  )
}
