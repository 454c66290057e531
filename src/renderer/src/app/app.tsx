import { useCallback, useEffect, useState } from 'react'
import { t, useLanguage } from '#i18n/translate'
import type { TabId } from '#shared/tabs'
import { noteTab } from '#window/chat'
import { UpdateRequired, useUpdates } from '#window/self-update'
import { useTheme } from '../appearance/theme'
import { FullWindowLayout } from '../welcome/full-window-layout'
import { markOnboarded, onboarded } from '../welcome/onboarded'
import { Onboarding } from '../welcome/onboarding'
import { Unlock } from '../welcome/unlock'
import styles from './app.module.css'
import { MainWindow } from './main-window'
import { preloadPages } from './pages'
import { useSidebarState } from './sidebar-state'
import { useSignIn } from './use-sign-in'

/** Shows a required update, the sign-in or the onboarding if needed, otherwise the main window. */
export function App() {
  // Re-renders all texts when the language changes.
  useLanguage()
  const updates = useUpdates()
  const [theme, setTheme] = useTheme()
  const sidebar = useSidebarState()
  const { session, isSaved, hasSessionExpired, enter, signOut } = useSignIn()
  const [isOnboarding, setOnboarding] = useState(() => !onboarded())
  const [tab, setTab] = useState<TabId>('simulator')
  const openTab = useCallback((next: TabId) => {
    // Update the chat's current tab first: the new page may send a message to the assistant as soon as it mounts.
    noteTab(next)
    setTab(next)
  }, [])

  useEffect(preloadPages, [])

  useEffect(() => {
    void window.tessly.app.track('tab_view', { tab })
  }, [tab])

  function finishOnboarding() {
    markOnboarded()
    setOnboarding(false)
  }

  if (updates?.required) return <UpdateRequired snap={updates} />
  // Not known yet. `Unlock` reads the saved session, for which the system may ask the merchant's permission.
  if (session === undefined) return isSaved ? <Unlock onSession={enter} /> : <Loading />
  if (session === null || isOnboarding) {
    return (
      <Onboarding
        session={session}
        hasSessionExpired={hasSessionExpired}
        theme={theme}
        onTheme={setTheme}
        onSignedIn={enter}
        onDone={finishOnboarding}
      />
    )
  }
  return (
    <MainWindow
      session={session}
      updates={updates}
      theme={theme}
      onTheme={setTheme}
      tab={tab}
      onTab={openTab}
      sidebar={sidebar}
      onSignOut={signOut}
    />
  )
}

function Loading() {
  return (
    <FullWindowLayout>
      <div className={styles.loading}>
        <i />
        <i />
        <p>{t('Loading…')}</p>
      </div>
    </FullWindowLayout>
  )
}
