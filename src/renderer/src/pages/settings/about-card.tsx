import type { CSSProperties } from 'react'
import { t } from '#i18n/translate'
import { Card } from '#window/controls'
import { appConfig, websiteHost } from '../../app-config'
import { LogoMark } from '../../welcome/logo-mark'
import styles from './about-card.module.css'

export function AboutCard({ style }: { style: CSSProperties }) {
  return (
    <Card title={t('About Tessaly')} style={style}>
      <div className={styles.about}>
        <LogoMark size={34} />
        <p>
          {t(
            'A no-code platform that turns WooCommerce and Shopify stores into truly native iOS and Android apps, with a visual designer, live device preview, one-click builds, push notifications and OTA updates.',
          )}
        </p>
        <p className={styles.links}>
          <a href={appConfig.TSL_WEB_URL} target="_blank" rel="noreferrer">
            {websiteHost}
          </a>
          <a href={appConfig.TSL_INSTAGRAM_URL} target="_blank" rel="noreferrer">
            {t('{handle} on Instagram', { handle: appConfig.TSL_INSTAGRAM_HANDLE })}
          </a>
        </p>
      </div>
    </Card>
  )
}
