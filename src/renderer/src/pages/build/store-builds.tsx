import { useState } from 'react'
import { t } from '#i18n/translate'
import { useAutoHelp } from '#window/chat'
import { loadTab, PlatformIcon, SubTabs } from '#window/controls'
import { useCachedQuery } from '#window/data'
import { HealthPanel } from '#window/health'
import { HelpCard } from '#window/help'
import { PageColumn, ViewOnlyNotice } from '#window/page-frame'
import type { StoreApp } from '#window/status'
import { BUILD_TAB_KEY } from '../../builds/build-tab'
import { setStoredValue } from '../../storage'
import { useWindowEvent } from '../../window-events'
import { buildQuotasQuery, buildReadinessQuery } from './build-data'
import { BuildList } from './build-list'
import { NextSteps } from './next-steps'
import { QuotaMeters } from './quota-meters'
import { StartBuild } from './start-build'
import styles from './store-builds.module.css'
import { useBuilds } from './use-builds'

const BUILD_TABS = ['start', 'builds'] as const

/** An app's builds: missing requirements, a form to start a build, and the list of builds. */
export function StoreBuilds({ app: initialApp }: { app: StoreApp }) {
  const builds = useBuilds(initialApp)
  const { app, list, isAnyRunning, justFailed, reload } = builds
  useAutoHelp(justFailed, `My build for ${app.name || 'my app'} failed.`, t('My build failed. Please help me.'))

  const readinessState = useCachedQuery(buildReadinessQuery, app.appId)
  const quota = useCachedQuery(buildQuotasQuery, app.appId).value

  const [tab, setTab] = useState(() => loadTab(BUILD_TAB_KEY, BUILD_TABS, 'start'))
  function openTab(next: (typeof BUILD_TABS)[number]) {
    setStoredValue(BUILD_TAB_KEY, next)
    setTab(next)
  }
  useWindowEvent('tsl-build-started', () => {
    openTab('builds')
    void reload()
  })

  const tabs = [
    { id: 'start', label: t('Get ready') },
    { id: 'builds', label: t('Builds'), count: list.value?.length, live: isAnyRunning },
  ] as const
  return (
    <PageColumn
      label={t('Build')}
      title={app.name || t('Your app')}
      text={
        <div className={styles.identifiers}>
          <span>
            <PlatformIcon platform="ANDROID" size={14} />
            {app.android ? formatIdentifier('Android', app.android) : t('Android · no package name yet')}
          </span>
          <span>
            <PlatformIcon platform="IOS" size={14} />
            {app.ios ? formatIdentifier('iPhone', app.ios) : t('iPhone · no bundle identifier yet')}
          </span>
        </div>
      }
    >
      <ViewOnlyNotice />
      <HealthPanel where="build" />
      <QuotaMeters quota={quota} />
      <SubTabs label={t('Build sections')} tabs={tabs} value={tab} onChange={openTab} />
      {tab === 'start' ? (
        <>
          <NextSteps app={app} state={readinessState} />
          <StartBuild app={app} readiness={readinessState.value} isAnyRunning={isAnyRunning} onStarted={reload} />
        </>
      ) : (
        <BuildList builds={builds} />
      )}
      <HelpCard area="builds" />
    </PageColumn>
  )
}

function formatIdentifier(device: string, identifier: string) {
  return (
    <span>
      {device} · <bdi>{identifier}</bdi>
    </span>
  )
}
