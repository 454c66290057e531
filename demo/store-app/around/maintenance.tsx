import { useApp } from '../app-context'
import { Button } from '../parts/button'
import { Icon } from '../parts/icon'
import { getWebsiteHost } from '../service'
import css from './maintenance.module.css'

/** Replaces the shop for customers while it is closed for maintenance. */
export function MaintenancePage({ message }: { message: string }) {
  const { facts, go, texts } = useApp()
  return (
    <main className={css.screen}>
      <span className={css.icon}>
        <Icon name="construct-outline" size={38} />
      </span>
      <h1 className="type-heading">{texts('maintenance.title')}</h1>
      <p>{message || texts('maintenance.body')}</p>
      <p className={css.quiet}>{texts('maintenance.autoRefresh')}</p>
      <footer>
        <b>{texts('maintenance.contactTitle')}</b>
        <Button
          kind="secondary"
          icon="mail-outline"
          onClick={() => go({ url: `mailto:hello@${getWebsiteHost(facts)}` })}
        >
          {texts('maintenance.email')}
        </Button>
        <small>{texts('maintenance.footer')}</small>
      </footer>
    </main>
  )
}
