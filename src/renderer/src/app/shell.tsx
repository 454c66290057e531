import { Suspense, useEffect } from 'react'
import type { Session } from '../../../shared/account'
import type { UpdaterSnapshot } from '../../../shared/app-state'
import type { TabId } from '../../../shared/tabs'
import type { ThemeChoice } from '../appearance/theme'
import { ChatProvider, SubmissionWatch } from '../chat'
import { NotificationsProvider } from '../notifications'
import { forgetReadings } from '../reading'
import { Sidebar, SidebarToggle } from '../sidebar/sidebar'
import { reloadStores } from '../stores/store-context'
import { AnalyticsConsent } from './analytics-consent'
import { PageBoundary } from './page-boundary'
import { PAGES, Settings } from './pages'
import styles from './shell.module.css'
import { ShellRequests } from './shell-requests'

interface ShellProps {
  session: Session
  updates: UpdaterSnapshot | null
  theme: ThemeChoice
  onTheme: (choice: ThemeChoice) => void
  tab: TabId
  onTab: (tab: TabId) => void
  sidebarShown: boolean
  onToggleSidebar: () => void
  onSignOut: () => void
}

/** The working window: the sidebar, the page of the open tab, and what stays mounted beside every page. */
export function Shell(props: ShellProps) {
  const { session, updates, theme, onTheme, tab, onTab, sidebarShown, onToggleSidebar, onSignOut } = props
  const Page = tab === 'settings' ? null : PAGES[tab]
  // Whoever signs in next sees nothing of this merchant.
  useEffect(() => forgetReadings, [])

  return (
    <ChatProvider merchantId={session.id ?? session.email} onStoresChanged={reloadStores}>
      <NotificationsProvider>
        <div className={styles.shell}>
          <Sidebar
            shown={sidebarShown}
            session={session}
            updates={updates}
            tab={tab}
            onTab={onTab}
            onSignOut={onSignOut}
          />
          <SidebarToggle shown={sidebarShown} onToggle={onToggleSidebar} />
          <main className={styles.content} data-wide={!sidebarShown || undefined}>
            <PageBoundary key={tab}>
              <Suspense>
                {Page ? (
                  <Page />
                ) : (
                  <Settings session={session} theme={theme} onTheme={onTheme} onSignedOut={onSignOut} />
                )}
              </Suspense>
            </PageBoundary>
            <AnalyticsConsent />
            <ShellRequests onTab={onTab} />
            <SubmissionWatch />
          </main>
        </div>
      </NotificationsProvider>
    </ChatProvider>
  )
}
