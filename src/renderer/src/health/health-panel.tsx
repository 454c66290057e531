import { useState } from 'react'
import { t, tr } from '#i18n/translate'
import { useChat, useRunningReplyLocation } from '#window/chat'
import { Button, DoneFold, Notice, Spinner } from '#window/controls'
import {
  type AppHealth,
  buildPage,
  type HealthProblemId,
  healthCounts,
  refreshHealth,
  useAppHealth,
} from '#window/status'
import { OpenBuildPageButton } from '../builds/open-build'
import { useCurrentStoreId } from '../stores/store-context'
import styles from './health-panel.module.css'
import { HealthProblemRow } from './health-problem-row'
import { useHealthFixes } from './use-health-fixes'

interface HealthPanelProps {
  /** The page that contains this panel. Each page shows only the problems that matter there. */
  where: 'build' | 'publish' | 'updates'
  /** Called when an App Store Connect key was saved, which can change Apple's other responses. */
  onNewKey?: () => void
}

const NO_HEALTH: AppHealth = { problems: [], ok: [], working: [], unknown: [] }

/** Problems that are shown on the Build page although they don't stop builds. */
const BUILD_SIDE: ReadonlySet<HealthProblemId> = new Set(['push-key', 'signing-expiring'])

/**
 * Lists the problems that prevent the current store's app from being built or submitted, with a fix for each, and the
 * checks that passed. The Push OTA page only gets a short notice.
 */
export function HealthPanel(props: HealthPanelProps) {
  // The notice doesn't use `HealthCard`: leaving the page would then clear the result of a fix before the merchant has
  // seen it.
  return props.where === 'updates' ? <BuildsStoppedNotice /> : <HealthCard {...props} />
}

function HealthCard({ where, onNewKey }: HealthPanelProps) {
  const [storeId] = useCurrentStoreId()
  const { doneCount, ask } = useChat()
  const isReplyingElsewhere = useRunningReplyLocation(storeId) === 'elsewhere'
  const healthState = useAppHealth(storeId, doneCount)
  const fixes = useHealthFixes(storeId, onNewKey)
  const { opened } = fixes
  const [lastRecord, setLastRecord] = useState(healthState.value)
  if (healthState.value !== null && healthState.value !== lastRecord) setLastRecord(healthState.value)
  // While a form is open, keep the last status if a reload fails. Otherwise, the merchant would lose what they typed.
  const record = healthState.value ?? (opened && lastRecord)

  const health = record?.health ?? null
  const { problems, ok: passedChecks, working: runningSetups, unknown: unfinishedChecks } = health ?? NO_HEALTH
  const relevantProblems = problems.filter(
    (problem) => where === 'publish' || problem.severity === 'blocks-builds' || BUILD_SIDE.has(problem.id),
  )
  // Keep a problem whose form is open, even if a new check no longer reports the problem.
  const isOpenedProblemGone = opened !== null && relevantProblems.every(({ id }) => id !== opened.problem.id)
  const visibleProblems = isOpenedProblemGone ? [opened.problem, ...relevantProblems] : relevantProblems
  const isLoading = storeId !== null && healthState.kind === 'loading'
  if (!record && !isLoading) return null
  const appId = record?.appId ?? null
  const canBuild = healthCounts(health).build === 0
  const warningMark = visibleProblems.length > 0 ? 'warn' : undefined
  return (
    <section className={styles.card} aria-label={t('App health')} data-mark={canBuild ? warningMark : 'bad'}>
      <header>
        <div>
          <p>{t('App health')}</p>
          <h2>{health ? getHeading(health, visibleProblems.length) : t('Checking signing, keys and stores…')}</h2>
        </div>
        <Button variant="link" size="small" disabled={isLoading} onClick={() => refreshHealth(storeId)}>
          {t('Check again')}
        </Button>
      </header>
      {runningSetups.map((message) => (
        <p key={message.key} className={styles.line}>
          <Spinner />
          {tr(message)}
        </p>
      ))}
      {visibleProblems.length > 0 && (
        <ul className={styles.problems}>
          {visibleProblems.map((problem) => (
            <HealthProblemRow
              key={problem.id}
              problem={problem}
              appId={appId}
              fixes={fixes}
              // Disabled while the assistant replies for another store, since the request would be dropped.
              onAsk={isReplyingElsewhere ? null : () => ask(storeId, problem.ask)}
            />
          ))}
        </ul>
      )}
      {unfinishedChecks.map((message) => (
        <p key={message.key} className={styles.line}>
          {tr(message)}
        </p>
      ))}
      <DoneFold
        count={passedChecks.length}
        label={passedChecks.length === 1 ? t('1 check works') : t('{n} checks work', { n: passedChecks.length })}
      >
        <ul className={styles.works}>
          {passedChecks.map((message) => (
            <li key={message.key}>✓ {tr(message)}</li>
          ))}
        </ul>
      </DoneFold>
      {appId !== null && visibleProblems.some(({ fix }) => fix?.kind === 'push-key') && (
        <p className={styles.line}>
          <span>{t('A brand-new push key needs a one-time Apple sign-in.')}</span>
          <Button variant="link" size="small" onClick={() => window.tessly.openExternal(buildPage(appId))}>
            {t('Open the website')}
          </Button>
        </p>
      )}
      {fixes.dialog}
    </section>
  )
}

/** A short notice on the Push OTA page: these problems stop new builds, but not updates to installed apps. */
function BuildsStoppedNotice() {
  const [storeId] = useCurrentStoreId()
  const { doneCount } = useChat()
  const { build: count } = healthCounts(useAppHealth(storeId, doneCount).value?.health)
  if (count === 0) return null
  return (
    <Notice tone="warn" action={<OpenBuildPageButton variant="link" />}>
      {count === 1
        ? t('1 problem stops new builds. Updates still go to the app already on phones.')
        : t('{n} problems stop new builds. Updates still go to the app already on phones.', { n: count })}
    </Notice>
  )
}

/** Returns the heading for the app's health. `problemCount` is the number of problems that this page lists. */
function getHeading({ unknown }: AppHealth, problemCount: number): string {
  if (problemCount === 1) return t('1 thing needs attention')
  if (problemCount > 1) return t('{n} things need attention', { n: problemCount })
  return unknown.length > 0 ? t('Some checks didn’t finish') : t('Everything checked works')
}
