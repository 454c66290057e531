import { useRef, useState } from 'react'
import { message, t } from '#i18n/translate'
import { useAutoHelp, useChat } from '#window/chat'
import { loadTab, PlatformIcon, SubTabs } from '#window/controls'
import { useCachedQuery, useOnChange } from '#window/data'
import { HealthPanel } from '#window/health'
import { HelpCard } from '#window/help'
import { PageColumn, ViewOnlyNotice } from '#window/page-frame'
import {
  describeChangesNeedingBuild,
  healthCounts,
  refreshHealth,
  refreshReleaseStatus,
  type StoreApp,
  useAppHealth,
  useReleaseStatus,
} from '#window/status'
import { BUILD_TAB_KEY } from '../../builds/build-tab'
import { setStoredValue } from '../../storage'
import { useCurrentStoreId } from '../../stores/store-context'
import { useWindowEvent } from '../../window-events'
import {
  buildQuotasQuery,
  buildReadinessQuery,
  findFailedLatestBuilds,
  getPlatformsWithoutQuota,
  recheckBuildReadiness,
} from './build-data'
import { BuildList } from './build-list'
import { NextSteps } from './next-steps'
import { QuotaMeters } from './quota-meters'
import { StartBuild } from './start-build'
import styles from './store-builds.module.css'
import { useBuilds } from './use-builds'

const BUILD_TABS = ['start', 'builds'] as const

/** An app's builds: missing requirements, a form to start a build, and the list of builds. */
export function StoreBuilds({ app: initialApp }: { app: StoreApp }) {
  const [storeId] = useCurrentStoreId()
  // Reload after each reply: the assistant may have completed a step.
  const { doneCount: refreshKey } = useChat()

  const builds = useBuilds(initialApp)
  const { app, list, isAnyRunning, justFailed, reload } = builds
  const failedBuilds = findFailedLatestBuilds(list.value ?? [])
  useAutoHelp(justFailed, {
    about: `My build for ${app.name || 'my app'} failed.`,
    displayText: message('My build failed. Please help me.'),
  })

  const readinessState = useCachedQuery(buildReadinessQuery, app.appId, {
    refreshKey,
    shouldReloadOnReturn: ({ value }) => !value?.ready,
  })
  const quota = useCachedQuery(buildQuotasQuery, app.appId, {
    // The merchant may have connected Expo or upgraded the plan in the browser.
    shouldReloadOnReturn: ({ value }) => value?.connected === false || getPlatformsWithoutQuota(value, app).length > 0,
  }).value
  const usedUpPlatforms = getPlatformsWithoutQuota(quota, app)

  const releaseStatus = useReleaseStatus(storeId, refreshKey)
  // Reload the changes that need a new build whenever a build starts or ends: that build may include them.
  useOnChange(String(isAnyRunning), () => refreshReleaseStatus(storeId))

  const health = useAppHealth(storeId, refreshKey).value?.health
  // Check App health again when the app gains or loses a platform.
  useOnChange(`${app.ios} ${app.android}`, () => refreshHealth(storeId))
  const isSigningBeingSetUp = Boolean(health?.working.length)
  // Only iPhone builds depend on App health, because of their signing.
  const isIphoneStopped = healthCounts(health).build > 0 || isSigningBeingSetUp

  const [tab, setTab] = useState(() => loadTab(BUILD_TAB_KEY, BUILD_TABS, 'start'))
  function openTab(next: (typeof BUILD_TABS)[number]) {
    setStoredValue(BUILD_TAB_KEY, next)
    setTab(next)
  }
  useWindowEvent('tsl-build-started', reload)
  const sections = useRef<HTMLDivElement>(null)
  /** Opens the list of builds and scrolls up to it, for links further down the page or in the chat. */
  function showBuilds() {
    openTab('builds')
    sections.current?.scrollIntoView({ block: 'start' })
  }
  useWindowEvent('tsl-open-builds', showBuilds)

  const tabs = [
    { id: 'start', label: t('Get ready') },
    {
      id: 'builds',
      label: t('Builds'),
      count: list.value?.length,
      live: isAnyRunning,
      failed: failedBuilds.length > 0,
    },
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
      <HealthPanel
        where="build"
        onFixed={() => recheckBuildReadiness(app.appId)}
        onCheck={() => recheckBuildReadiness(app.appId)}
      />
      <QuotaMeters quota={quota} />
      <div ref={sections} className={styles.sections}>
        <SubTabs label={t('Build sections')} tabs={tabs} value={tab} onChange={openTab} />
      </div>
      {tab === 'start' ? (
        <>
          <NextSteps
            app={app}
            state={readinessState}
            usedUpPlatforms={usedUpPlatforms}
            failedBuilds={failedBuilds}
            isAnyRunning={isAnyRunning}
            isIphoneStopped={isIphoneStopped}
            onOpenBuilds={showBuilds}
          />
          <StartBuild
            app={app}
            readiness={readinessState.value}
            usedUpPlatforms={usedUpPlatforms}
            newBuildMessage={describeChangesNeedingBuild(releaseStatus)}
            builds={list.value}
            isAnyRunning={isAnyRunning}
            onStarted={async () => {
              // Check App health again, which may explain why a platform was skipped.
              void refreshHealth(storeId)
              await reload()
            }}
            onOpenBuilds={showBuilds}
          />
        </>
      ) : (
        <BuildList builds={builds} onStart={() => openTab('start')} />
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
