import type { Session } from '../../../../shared/account'
import { Button, Card, CardRow } from '../../controls'
import { t } from '../../i18n/translate'
import { Page, PageBar } from '../../page-frame'
import type { ThemeChoice } from '../../theme/theme'
import { ThemePicker } from '../../theme/theme-picker'
import { PrivacyCard, UpdatesCard } from '../../updates'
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
