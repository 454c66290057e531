import { useEffect, useState } from 'react'
import type { JsonRecord } from '../../../shared/records'
import { buildsIn, isRunningBuild } from '../builds/build-phase'
import { LiveBuild } from '../builds/live-build'
import { Button } from '../controls'
import { t } from '../i18n/translate'
import { readService } from '../service'
import { readStoreApp } from '../status/store-app'
import { sendWindowEvent, useWindowEvent } from '../window-events'
import styles from './chat-build-progress.module.css'

const EVERY_MS = 8_000

interface ChatBuildProgressProps {
  storeId: string | null
  /** Another number reads the list again. */
  nonce: number
}

/** A card for each running build of the store's app. */
export function ChatBuildProgress({ storeId, nonce }: ChatBuildProgressProps) {
  const [builds, reload] = useRunningBuilds(storeId, nonce)
  return builds.map((build) => (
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

function useRunningBuilds(storeId: string | null, nonce: number): [builds: JsonRecord[], reload: () => void] {
  const [found, setFound] = useState<{ storeId: string | null; builds: JsonRecord[] }>({ storeId: null, builds: [] })
  const [reads, setReads] = useState(0)
  const reload = () => setReads((count) => count + 1)
  const builds = found.storeId === storeId ? found.builds : []
  const isFollowing = builds.length > 0
  useWindowEvent('tsl-build-started', reload)

  // biome-ignore lint/correctness/useExhaustiveDependencies: the counters ask for a new read
  useEffect(() => {
    if (!storeId) return
    let current = true
    readRunningBuilds(storeId).then(
      (answer) => current && answer && setFound({ storeId, builds: answer }),
      () => {},
    )
    return () => {
      current = false
    }
  }, [storeId, nonce, reads])

  useEffect(() => {
    if (!isFollowing) return
    const timer = setInterval(() => setReads((count) => count + 1), EVERY_MS)
    return () => clearInterval(timer)
  }, [isFollowing])

  return [builds, reload]
}

/** Null when the service did not answer. */
async function readRunningBuilds(storeId: string): Promise<JsonRecord[] | null> {
  const app = await readStoreApp(storeId)
  if (app.kind !== 'found') return app.kind === 'none' ? [] : null
  const answer = await readService(`/builds?appId=${app.appId}&limit=5`)
  return answer === null ? null : buildsIn(answer).filter(({ status }) => isRunningBuild(status))
}

function versionOf({ versionName, versionCode }: JsonRecord): string {
  const name = versionName ? `v${versionName}` : ''
  const code = versionCode === undefined || versionCode === null || versionCode === '' ? '' : `(${versionCode})`
  return [name, code].filter(Boolean).join(' ')
}
