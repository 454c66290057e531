import { Suspense, useCallback, useEffect } from 'react'
import type { Session } from '#shared/account'
import type { UpdaterSnapshot } from '#shared/app-state'
import type { TabId } from '#shared/tabs'
import { ChatProvider, SubmissionWatch } from '#window/chat'
import { clearQueryCache } from '#window/data'
import { NotificationsProvider } from '#window/notifications'
import type { ThemeChoice } from '../appearance/theme'
import { Sidebar, SidebarToggle } from '../sidebar/sidebar'
import { reloadStores } from '../stores/store-context'
import { AnalyticsConsent } from './analytics-consent'
import styles from './main-window.module.css'
import { PageBoundary } from './page-boundary'
import { PAGE_BY_TAB, Settings } from './pages'
import { PendingOutcomeNotice } from './pending-outcome-notice'
import type { SidebarState } from './sidebar-state'
import { WindowEventHandlers } from './window-event-handlers'

interface MainWindowProps {
  session: Session
  updates: UpdaterSnapshot | null
  theme: ThemeChoice
  onTheme: (choice: ThemeChoice) => void
  tab: TabId
  onTab: (tab: TabId) => void
  sidebar: SidebarState
  onSignOut: () => void
}

/** The main window: the sidebar, the page of the open tab, and components that stay mounted on every page. */
export function MainWindow(props: MainWindowProps) {
  const { session, updates, theme, onTheme, tab, onTab, sidebar, onSignOut } = props
  const Page = tab === 'settings' ? null : PAGE_BY_TAB[tab]
  const { closeDrawer } = sidebar
  const openTab = useCallback(
    (next: TabId) => {
      onTab(next)
      closeDrawer()
    },
    [onTab, closeDrawer],
  )
  // Clear all cached data on sign-out, so the next merchant can't see it.
  useEffect(() => clearQueryCache, [])

  return (
    <ChatProvider merchantId={session.id ?? session.email} onStoresChanged={reloadStores}>
      <NotificationsProvider>
        <div className={styles.shell}>
          <Sidebar
            shown={sidebar.shown}
            session={session}
            updates={updates}
            tab={tab}
            onTab={openTab}
            onSignOut={onSignOut}
          />
          <SidebarToggle shown={sidebar.shown} onToggle={sidebar.toggle} />
          {sidebar.isDrawer && sidebar.shown && <div className={styles.cover} onPointerDown={closeDrawer} />}
          <main className={styles.content} data-wide={sidebar.isDrawer || !sidebar.shown || undefined}>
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
            <PendingOutcomeNotice tab={tab} />
            <WindowEventHandlers onTab={openTab} />
            <SubmissionWatch />
          </main>
        </div>
      </NotificationsProvider>
    </ChatProvider>
  )
}
