import { useState } from 'react'
import { t } from '#i18n/translate'
import { useChat } from '#window/chat'
import { Button, LoadError, loadTab, Skeleton, SubTabs } from '#window/controls'
import { PageColumn, ViewOnlyNotice } from '#window/page-frame'
import { refreshTesting, type TestedApp, type TestingStatus, useTestingStatusQuery } from '#window/status'
import { setStoredValue } from '../../storage'
import { sendWindowEvent } from '../../window-events'
import { AndroidTesting } from './android-testing'
import { IosTesting } from './ios-testing'
import styles from './testing.module.css'
import { defaultPlatform } from './testing-rules'

const PLATFORMS = ['ios', 'android'] as const

/** The testers and builds of a store's app, with a tab for each platform. */
export function StoreTesting({ storeId }: { storeId: string }) {
  const { doneCount } = useChat()
  const { value: status, error } = useTestingStatusQuery(storeId, doneCount)

  if (status?.app && status.uploaded.any) {
    return (
      <PageColumn
        label={t('Testing')}
        title={t('Test your app on real phones')}
        text={t(
          'Invite people to install your app before (or beside) its store release: TestFlight on iPhone, testing tracks on Google Play.',
        )}
      >
        <ViewOnlyNotice />
        <Platforms key={status.app.appId} status={status} app={status.app} storeId={storeId} />
      </PageColumn>
    )
  }
  if (status && (!status.app || status.uploaded.any === false)) {
    return (
      <PageColumn
        label={t('Testing')}
        title={t('Nothing on a store yet')}
        text={t(
          'Testing opens once a build has reached TestFlight or Google Play. Make a build in the Build tab and send it to the store first.',
        )}
      >
        <div>
          <Button variant="primary" onClick={() => sendWindowEvent('tsl-open-tab', 'builds')}>
            {t('Open Build')}
          </Button>
        </div>
      </PageColumn>
    )
  }
  return (
    <PageColumn>
      {error === null ? (
        <Skeleton lines={3} label={t('Loading…')} />
      ) : (
        <LoadError error={error} onTryAgain={() => refreshTesting(storeId)} />
      )}
    </PageColumn>
  )
}

interface PlatformsProps {
  status: TestingStatus
  app: TestedApp
  storeId: string
}

function Platforms({ status, app, storeId }: PlatformsProps) {
  const storageKey = `tsl_ai_testing_platform_${storeId}`
  const availablePlatforms = PLATFORMS.filter((platform) => app[platform])
  const [chosenPlatform, setChosenPlatform] = useState(() =>
    loadTab(storageKey, PLATFORMS, defaultPlatform(status.uploaded)),
  )
  const platform = app[chosenPlatform] ? chosenPlatform : (availablePlatforms[0] ?? 'ios')

  function choosePlatform(next: (typeof PLATFORMS)[number]) {
    setStoredValue(storageKey, next)
    setChosenPlatform(next)
  }

  return (
    <>
      {availablePlatforms.length > 1 && (
        <SubTabs
          label={t('Platform')}
          tabs={[
            { id: 'ios', label: 'iPhone' },
            { id: 'android', label: 'Android' },
          ]}
          value={platform}
          onChange={choosePlatform}
        />
      )}
      <div className={styles.platform}>
        {platform === 'android' ? (
          <AndroidTesting status={status} app={app} />
        ) : (
          <IosTesting status={status} app={app} storeId={storeId} />
        )}
      </div>
    </>
  )
}
