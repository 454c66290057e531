import { isRunningBuild } from '../../../shared/builds'
import type { JsonRecord } from '../../../shared/records'
import { buildsIn } from '../builds/build-phase'
import { LiveBuild } from '../builds/live-build'
import { Button } from '../controls'
import { t } from '../i18n/translate'
import { createReading, useReading } from '../reading'
import { readService } from '../service'
import { readStoreApp } from '../status/store-app'
import { sendWindowEvent, useWindowEvent } from '../window-events'
import styles from './chat-build-progress.module.css'

const EVERY_MS = 8_000

const runningBuilds = createReading(async (storeId) => {
  const app = await readStoreApp(storeId)
  if (!app) return []
  return buildsIn(await readService(`/builds?appId=${app.appId}&limit=5`)).filter(({ status }) =>
    isRunningBuild(status),
  )
})

interface ChatBuildProgressProps {
  storeId: string | null
  /** Another number reads the list again. */
  nonce: number
}

/** A card for each running build of the store's app. */
export function ChatBuildProgress({ storeId, nonce }: ChatBuildProgressProps) {
  const { value: builds } = useReading(runningBuilds, storeId, {
    refreshKey: nonce,
    everyMs: ({ value }) => (value?.length ? EVERY_MS : null),
  })
  const reload = () => runningBuilds.refresh(storeId)
  useWindowEvent('tsl-build-started', reload)
  return builds?.map((build) => (
    <section key={String(build.id)} className={styles.card}>
      <header>
        <h3>{String(build.platform).toUpperCase() === 'IOS' ? t('iPhone build') : t('Android build')}</h3>
        <span>{versionOf(build)}</span>
        <Button look="link" size="small" onClick={() => sendWindowEvent('tsl-open-builds')}>
          {t('Open Build tab')}
        </Button>
      </header>
      <LiveBuild
        buildId={String(build.id)}
        status={String(build.status).toUpperCase()}
        triggeredAt={String(build.triggeredAt || build.createdAt || '')}
        easBuildId={build.easBuildId ? String(build.easBuildId) : null}
        onComplete={reload}
      />
    </section>
  ))
}

function versionOf({ versionName, versionCode }: JsonRecord): string {
  const name = versionName ? `v${versionName}` : ''
  const code = versionCode === undefined || versionCode === null || versionCode === '' ? '' : `(${versionCode})`
  return [name, code].filter(Boolean).join(' ')
}
