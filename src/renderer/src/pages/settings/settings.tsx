import { type CSSProperties, type ReactNode, useRef } from 'react'
import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { Session } from '#shared/account'
import { ClaudeSignIn, refreshClaudeStatus } from '#window/account'
import { Button, Card, CardRow, DotSeparatedList } from '#window/controls'
import { createCachedQuery, SINGLETON_ID, unwrapResult, useCachedQuery } from '#window/data'
import { PageBar, SectionLinks, useCurrentSection } from '#window/page-frame'
import type { ThemeChoice } from '../../appearance/theme'
import { ThemePicker } from '../../appearance/theme-picker'
import { PrivacyCard } from '../../self-update/privacy-card'
import { UpdatesCard } from '../../self-update/updates-card'
import { AboutCard } from './about-card'
import { AppsCard } from './apps-card'
import { DevicesCard } from './devices-card'
import styles from './settings.module.css'
import { StorageCard } from './storage-card'
import { StoreSpeedCard } from './store-speed-card'

interface SettingsProps {
  session: Session
  theme: ThemeChoice
  onTheme: (choice: ThemeChoice) => void
  onSignedOut: () => void
}

/** Titles of the settings sections, keyed by element id. */
const GROUPS = {
  'st-general': message('General'),
  'st-accounts': message('Accounts'),
  'st-stores': message('Apps and stores'),
  'st-computer': message('This computer'),
  'st-about': message('About'),
} satisfies Record<string, TranslatableMessage>
type GroupId = keyof typeof GROUPS
const GROUP_IDS = Object.keys(GROUPS) as GroupId[]

const LIST_OPTIONS = { dropsOnError: true } as const
const appsQuery = createCachedQuery(async () => unwrapResult(await window.tessly.apps.list()), LIST_OPTIONS)
const storesQuery = createCachedQuery(async () => unwrapResult(await window.tessly.stores.list()), LIST_OPTIONS)
const devicesQuery = createCachedQuery(() => window.tessly.devices.list(), LIST_OPTIONS)

export function Settings({ session, theme, onTheme, onSignedOut }: SettingsProps) {
  const area = useRef<HTMLDivElement>(null)
  const { currentId, goTo } = useCurrentSection(area, GROUP_IDS, 'st-general')
  const apps = useCachedQuery(appsQuery, SINGLETON_ID)
  const devices = useCachedQuery(devicesQuery, SINGLETON_ID)
  const stores = useCachedQuery(storesQuery, SINGLETON_ID)

  // Reloads all data on the page: a merchant who has just installed something may have made other changes too.
  function refreshAll() {
    void refreshClaudeStatus()
    for (const query of [appsQuery, devicesQuery, storesQuery]) void query.refresh(SINGLETON_ID)
  }

  const cards: Record<GroupId, ReactNode> = {
    'st-general': (
      <Card title={t('Appearance')} style={getDelayStyle(0)}>
        <ThemePicker value={theme} onChange={onTheme} />
      </Card>
    ),
    'st-accounts': (
      <>
        <Card title={t('Tessaly account')} style={getDelayStyle(1)}>
          <CardRow label={<DotSeparatedList items={[session.name, session.email]} />}>
            <Button onClick={onSignedOut}>{t('Sign out')}</Button>
          </CardRow>
        </Card>
        <Card title="Claude Code" style={getDelayStyle(2)}>
          <ClaudeSignIn onCheck={refreshAll} />
        </Card>
      </>
    ),
    'st-stores': (
      <>
        <AppsCard style={getDelayStyle(3)} apps={apps} />
        <StoreSpeedCard style={getDelayStyle(4)} stores={stores} />
      </>
    ),
    'st-computer': (
      <>
        <DevicesCard style={getDelayStyle(5)} devices={devices} onRefresh={refreshAll} />
        <StorageCard style={getDelayStyle(6)} stores={stores.value} />
      </>
    ),
    'st-about': (
      <>
        <UpdatesCard style={getDelayStyle(7)} />
        <PrivacyCard style={getDelayStyle(8)} />
        <AboutCard style={getDelayStyle(9)} />
      </>
    ),
  }

  return (
    <div className={styles.settings}>
      <SectionLinks
        title={t('Settings')}
        sections={GROUP_IDS.map((id) => ({ id, label: tr(GROUPS[id]) }))}
        currentId={currentId}
        onGo={goTo}
      />
      <div ref={area} className={styles.area}>
        <PageBar />
        <div className={styles.column}>
          <header>
            <h1>{t('Settings')}</h1>
            <p>{t('Your account, apps, devices and how Tessaly-AI behaves.')}</p>
          </header>
          {GROUP_IDS.map((id) => (
            <section key={id} id={id} aria-label={tr(GROUPS[id])}>
              {cards[id]}
            </section>
          ))}
        </div>
      </div>
    </div>
  )
}

/** Delays the entrance animation of a card, so that the cards appear one after the other. */
const getDelayStyle = (position: number): CSSProperties => ({ animationDelay: `${position * 40}ms` })
