import { t } from '#i18n/translate'
import { AskAi } from '#window/chat'
import { LoadError, Skeleton } from '#window/controls'
import { getAppStoreNameWithArticle } from '../../platform-names'
import styles from './history.module.css'
import { HistoryRow } from './history-row'
import type { PlatformReleaseState } from './platform-release'
import shared from './publish.module.css'

interface HistoryProps {
  release: PlatformReleaseState
  /** Reloads the submissions, and resolves once they have loaded. */
  onChanged: () => Promise<void>
}

/** Lists the app's submissions to one platform, newest first. */
export function History({ release, onChanged }: HistoryProps) {
  const { appId, platform, submissions } = release
  const { kind, error } = submissions
  // If loading failed, show only the error: the last list may be outdated.
  const rows = error === null ? submissions.value : null
  return (
    <section className={shared.part}>
      <header>
        <h3>{t('Submission history')}</h3>
        <AskAi
          about={
            platform === 'IOS'
              ? 'My App Store submissions and what their status means'
              : 'My Google Play submissions and what their status means'
          }
        />
      </header>
      {kind === 'loading' && <Skeleton lines={3} label={t('Loading…')} />}
      {error !== null && <LoadError error={error} onTryAgain={onChanged} />}
      {rows?.length === 0 && (
        <p className={styles.nothing}>
          {t('Nothing sent to {store} from here yet.', { store: getAppStoreNameWithArticle(platform) })}
        </p>
      )}
      {rows && rows.length > 0 && (
        <ul className={styles.rows}>
          {rows.map((submission) => (
            <HistoryRow key={submission.id} appId={appId} submission={submission} onChanged={onChanged} />
          ))}
        </ul>
      )}
    </section>
  )
}
