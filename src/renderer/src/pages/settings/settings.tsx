import type { Session } from '../../../../shared/account'
import type { ThemeChoice } from '../../appearance/theme'
import { ThemePicker } from '../../appearance/theme-picker'
import { Button, Card, CardRow } from '../../controls'
import { t } from '../../i18n/translate'
import { Page, PageBar } from '../../page-frame'
import { PrivacyCard, UpdatesCard } from '../../self-update'
import styles from './settings.module.css'

export interface SettingsProps {
  session: Session
  theme: ThemeChoice
  onTheme: (choice: ThemeChoice) => void
  onSignedOut: () => void
}

export function Settings({ session, theme, onTheme, onSignedOut }: SettingsProps) {
  return (
    <Page bar={<PageBar />}>
      <div className={styles.settings}>
        <header>
          <h1>{t('Settings')}</h1>
          <p>{t('Your account, apps, devices and how Tessaly-AI behaves.')}</p>
        </header>
        <Card title={t('Appearance')}>
          <ThemePicker value={theme} onChange={onTheme} />
        </Card>
        <Card title={t('Tessaly account')}>
          <CardRow label={[session.name, session.email].filter(Boolean).join(' · ')}>
            <Button onClick={onSignedOut}>{t('Sign out')}</Button>
          </CardRow>
        </Card>
        <UpdatesCard />
        <PrivacyCard />
      </div>
    </Page>
  )
}
