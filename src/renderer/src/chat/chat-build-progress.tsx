import { t } from '#i18n/translate'
import { Button } from '#window/controls'
import { useCachedQuery } from '#window/data'
import { formatVersionLabel } from '../builds/build-record'
import { LiveBuild } from '../builds/live-build'
import { runningBuildsQuery } from '../builds/running-builds'
import { sendWindowEvent, useWindowEvent } from '../window-events'
import styles from './chat-build-progress.module.css'

const POLL_MS = 8_000

interface ChatBuildProgressProps {
  storeId: string | null
  /** Changing this number reloads the list of builds. */
  nonce: number
}

/** A card with the live progress of the store's running builds. */
export function ChatBuildProgress({ storeId, nonce }: ChatBuildProgressProps) {
  const { value: builds } = useCachedQuery(runningBuildsQuery, storeId, {
    refreshKey: nonce,
    everyMs: ({ value }) => (value?.length ? POLL_MS : null),
  })
  const reload = () => runningBuildsQuery.refresh(storeId)
  useWindowEvent('tsl-build-started', reload)
  if (!builds?.length) return null
  return (
    <div className={styles.card}>
      {builds.map((build) => (
        <section key={build.id}>
          <header>
            <h3>{build.platform === 'IOS' ? t('iPhone build') : t('Android build')}</h3>
            <span>{formatVersionLabel(build)}</span>
            <Button variant="link" size="small" onClick={() => sendWindowEvent('tsl-open-builds')}>
              {t('Open Build tab')}
            </Button>
          </header>
          <LiveBuild
            buildId={build.id}
            status={build.status}
            triggeredAt={build.startedAt}
            easBuildId={build.easBuildId}
            onComplete={reload}
          />
        </section>
      ))}
    </div>
  )
}
