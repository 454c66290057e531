import { message, t, tr, type UiText } from '#i18n/translate'
import { AskAi, useChat } from '#window/chat'
import { Button, Card, DoneFold, type MobilePlatform, Notice, Skeleton, StatusDot } from '#window/controls'
import { type QueryState, useManualRefresh } from '#window/data'
import type { StoreApp } from '#window/status'
import { type BuildRecord, formatVersionLabel } from '../../builds/build-record'
import { getPlatformLabel } from '../../platform-names'
import { useCurrentStoreId } from '../../stores/store-context'
import shared from './build.module.css'
import { type BuildReadiness, getAppPlatforms, recheckBuildReadiness } from './build-data'
import styles from './next-steps.module.css'
import {
  type BuildHint,
  type BuildRequirement,
  getBuildHints,
  getBuildRequirements,
  getNoBuildsLeftMessage,
  openActionLink,
} from './steps'

interface NextStepsProps {
  app: StoreApp
  state: QueryState<BuildReadiness>
  /** Platforms without builds left this month. */
  usedUpPlatforms: readonly MobilePlatform[]
  /** The latest build of each platform, if it failed. */
  failedBuilds: readonly BuildRecord[]
  isAnyRunning: boolean
  /** Whether iPhone builds are blocked by a problem that App health shows further up. */
  isIphoneStopped: boolean
  onOpenBuilds: () => void
}

/** Lists what is missing before the app can be built, and optional improvements. */
export function NextSteps(props: NextStepsProps) {
  const { app, state, usedUpPlatforms, failedBuilds, isAnyRunning, isIphoneStopped, onOpenBuilds } = props
  const { value: readiness, error } = state
  const { isReloading, reload } = useManualRefresh(state, () => recheckBuildReadiness(app.appId))
  const steps = readiness ? getBuildRequirements(readiness, app.appId) : []
  const openSteps = steps.filter(({ isDone }) => !isDone)
  const doneSteps = steps.filter(({ isDone }) => isDone)
  const conditions: BuildConditions = {
    canBuild: usedUpPlatforms.length < getAppPlatforms(app).length,
    canBuildAll: usedUpPlatforms.length === 0,
    failedBuilds,
    isAnyRunning,
    isIphoneStopped,
    hasAndroid: app.android !== null,
  }
  const readyText = readiness && getReadyText(readiness, conditions)
  const hints: BuildHint[] = [
    ...usedUpPlatforms.map((platform) => ({ text: getNoBuildsLeftMessage(platform) })),
    ...(readiness ? getBuildHints(readiness, app) : []),
  ]
  const titleWithoutReadiness = error ? t('Not checked yet') : t('Checking your app…')
  return (
    <Card
      label={t('Suggested next steps')}
      title={readiness ? getHeading(readiness, openSteps.length, conditions) : titleWithoutReadiness}
      action={
        <Button variant="link" size="small" disabled={isReloading || state.kind === 'loading'} onClick={reload}>
          {isReloading || state.kind === 'loading' ? t('Checking…') : t('Check again')}
        </Button>
      }
      guide={
        <AskAi
          about="What I need to do before building my app"
          context={readiness ? describeReadiness(readiness) : undefined}
        />
      }
    >
      <div className={styles.steps}>
        {error !== null && <Notice tone="error">{error}</Notice>}
        {state.kind === 'loading' && <Skeleton lines={2} label={t('Checking…')} />}
        {failedBuilds.map((build) => (
          <p key={build.id} className={styles.ready}>
            <StatusDot tone="bad" />
            <span>
              <strong>{`${getPlatformLabel(build.platform)} ${formatVersionLabel(build)}`}</strong>{' '}
              <bdi>{build.errorMessage ?? t('Failed')}</bdi>
            </span>
            <Button variant="link" size="small" onClick={onOpenBuilds}>
              {t('Builds')}
            </Button>
          </p>
        ))}
        {readyText !== null && (
          <p className={styles.ready}>
            <StatusDot tone={isIphoneStopped ? 'warn' : 'ok'} />
            {readyText}
          </p>
        )}
        {openSteps.length > 0 && (
          <ol>
            {openSteps.map((step, index) => (
              <OpenStep key={step.code} step={step} number={index + 1} appName={app.name} />
            ))}
          </ol>
        )}
        {openSteps.length > 0 && (
          <DoneFold count={doneSteps.length}>
            <ul className={styles.done}>
              {doneSteps.map(({ code, title }) => (
                <li key={code}>✓ {tr(title)}</li>
              ))}
            </ul>
          </DoneFold>
        )}
        {hints.length > 0 && (
          <ul className={styles.notes}>
            {hints.map(({ text, link }) => (
              <li key={tr(text)}>
                <span>{tr(text)}</span>
                {link && (
                  <Button variant="link" size="small" onClick={() => openActionLink(link)}>
                    {tr(link.label)}
                  </Button>
                )}
              </li>
            ))}
          </ul>
        )}
      </div>
    </Card>
  )
}

function OpenStep({ step, number, appName }: { step: BuildRequirement; number: number; appName: string | null }) {
  const { title, detail, link } = step
  return (
    <li>
      <span className={styles.number}>{number}</span>
      <div>
        <h3>{tr(title)}</h3>
        {detail && <p>{tr(detail)}</p>}
        <div className={shared.ways}>
          <Button size="small" onClick={() => openActionLink(link)}>
            {tr(link.label)}
          </Button>
          <StepAi title={title} detail={detail} appName={appName} />
        </div>
      </div>
    </li>
  )
}

/** A button that sends the assistant a request to do a step, or to explain what only the merchant can do. */
function StepAi({ title, detail, appName }: { title: UiText; detail: UiText; appName: string | null }) {
  const [storeId] = useCurrentStoreId()
  const { runningKey, ask } = useChat()

  function askForHelp() {
    const question = t('Help me with this step before I build my app: "{step}".', { step: title })
    const request = [
      `${question}${appName ? ` (${appName})` : ''}`,
      tr(detail),
      t(
        'Do it for me if you can. If it needs something only I can give (a file, an account login, a choice), ask me for it, then tell me exactly what to do.',
      ),
    ]
    const displayText = message('Help me with this step: "{step}".', { step: title })
    ask(storeId, request.join('\n\n'), displayText, { staysOnTab: true })
  }

  return (
    <Button variant="quiet" size="small" icon="sparkle" disabled={runningKey !== null} onClick={askForHelp}>
      {t('Ask AI')}
    </Button>
  )
}

interface BuildConditions {
  /** Whether at least one of the app's platforms has builds left this month. */
  canBuild: boolean
  /** Whether all of the app's platforms have builds left. */
  canBuildAll: boolean
  failedBuilds: readonly BuildRecord[]
  isAnyRunning: boolean
  isIphoneStopped: boolean
  hasAndroid: boolean
}

function getHeading(readiness: BuildReadiness, count: number, conditions: BuildConditions): string {
  const { canBuild, failedBuilds, isAnyRunning, isIphoneStopped, hasAndroid } = conditions
  const [lastFailure, ...others] = failedBuilds
  // Without any open steps, the one thing to do is the problem that App health shows, see below.
  const stepsHeading = count <= 1 ? t('One thing to do first') : t('{n} things to do first', { n: count })
  if (!readiness.ready) return stepsHeading
  if (isAnyRunning) return t('Your app is being built')
  if (lastFailure) {
    // Name the platform: the other platform's latest build may have succeeded.
    return others.length > 0
      ? t('Your last Android and iPhone builds failed')
      : t('Your last {device} build failed', { device: getPlatformLabel(lastFailure.platform) })
  }
  // An iPhone-only app can't be built until the problem in App health is solved.
  if (isIphoneStopped && !hasAndroid) return stepsHeading
  return canBuild ? t('Ready to build') : t('No builds left this month')
}

/** Returns the text for an app that can be built; null if it can't, or if the heading already says enough. */
function getReadyText(
  { ready, hasSuccessfulBuild }: BuildReadiness,
  { canBuildAll, failedBuilds, isAnyRunning, isIphoneStopped, hasAndroid }: BuildConditions,
): string | null {
  if (!ready || !canBuildAll) return null
  if (isIphoneStopped) {
    return hasAndroid
      ? t('Android is ready to build. Check “App health” above before you build for iPhone.')
      : t('Check “App health” above before you build for iPhone.')
  }
  // The heading reports the failure.
  if (failedBuilds.length > 0) return null
  if (isAnyRunning) return t('You’re all set. You can start the next build when this one finishes.')
  return hasSuccessfulBuild
    ? t('Everything is in place. Start a new build whenever you change your app.')
    : t('Everything is in place for your first build.')
}

/** Describes the build readiness for the assistant. */
function describeReadiness({ ready, codes, issues }: BuildReadiness): string {
  return `Build readiness: ${ready ? 'ready' : `not ready; missing: ${(codes ?? issues).join(', ')}`}`
}
