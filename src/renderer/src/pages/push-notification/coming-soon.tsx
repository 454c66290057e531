import { t } from '#i18n/translate'
import { Badge, Button } from '#window/controls'
import { websiteHost } from '../../app-config'
import styles from './coming-soon.module.css'

interface ComingSoonProps {
  title: string
  text: string
  url: string
}

/** A card about a feature that is only available on the website for now. */
export function ComingSoon({ title, text, url }: ComingSoonProps) {
  return (
    <section className={styles.card}>
      <header>
        <div>
          <h2>{title}</h2>
          <p>{text}</p>
        </div>
        <Badge>{t('Coming soon')}</Badge>
      </header>
      <Button variant="link" icon="external" onClick={() => void window.tessly.openExternal(url)}>
        {t('Open on {host}', { host: websiteHost })}
      </Button>
    </section>
  )
}
