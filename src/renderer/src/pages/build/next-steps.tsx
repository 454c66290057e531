import { t, tr, type UiText } from '#i18n/translate'
import { AskAi, useChat } from '#window/chat'
import { Button, Card, DoneFold, Notice, Skeleton, StatusDot } from '#window/controls'
import { type QueryState, useIsRequesting } from '#window/data'
import type { StoreApp } from '#window/status'
import { useCurrentStoreId } from '../../stores/store-context'
import shared from './build.module.css'
import { type BuildReadiness, buildReadinessQuery, recheckBuildReadiness } from './build-data'
import styles from './next-steps.module.css'
import { type BuildRequirement, getBuildHints, getBuildRequirements, openActionLink } from './steps'

interface NextStepsProps {
  app: StoreApp
  state: QueryState<BuildReadiness>
}

/** Lists what is missing before the app can be built, and optional improvements. */
export function NextSteps({ app, state }: NextStepsProps) {
  const { value: readiness, error } = state
  const isChecking = useIsRequesting(buildReadinessQuery, app.appId)
  const steps = readiness ? getBuildRequirements(readiness, app.appId) : []
  const openSteps = steps.filter(({ isDone }) => !isDone)
  const doneSteps = steps.filter(({ isDone }) => isDone)
  const hints = readiness ? getBuildHints(readiness, app) : []
  return (
    <Card
      label={t('Suggested next steps')}
      title={readiness ? getHeading(readiness, openSteps.length) : t('Checking your app…')}
      action={
        <>
          <AskAi
            about="What I need to do before building my app"
            context={readiness ? describeReadiness(readiness) : undefined}
          />
          <Button variant="link" size="small" disabled={isChecking} onClick={() => recheckBuildReadiness(app.appId)}>
            {isChecking ? t('Checking…') : t('Check again')}
          </Button>
        </>
      }
    >
      <div className={styles.steps}>
        {error !== null && <Notice tone="error">{error}</Notice>}
        {state.kind === 'loading' && <Skeleton lines={2} label={t('Checking…')} />}
        {readiness?.ready && (
          <p className={styles.ready}>
            <StatusDot tone="ok" />
            {readiness.hasSuccessfulBuild
              ? t('Everything is in place. Start a new build whenever you change your app.')
              : t('Everything is in place for your first build.')}
          </p>
        )}
        {openSteps.length > 0 && (
          <ol>
            {openSteps.map((step, index) => (
              <OpenStep key={index} step={step} number={index + 1} appName={app.name} />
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
            {hints.map(({ text, link }, index) => (
              <li key={index}>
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
          <StepAi title={title} detail={detail} appName={appName} />
          <Button size="small" onClick={() => openActionLink(link)}>
            {tr(link.label)}
          </Button>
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
    const displayText = t('Help me with this step: "{step}".', { step: title })
    ask(storeId, request.join('\n\n'), displayText)
  }

  return (
    <Button variant="quiet" size="small" icon="sparkle" disabled={runningKey !== null} onClick={askForHelp}>
      {t('Ask AI')}
    </Button>
  )
}

function getHeading(readiness: BuildReadiness, openCount: number): string {
  if (readiness.ready) return t('Ready to build')
  return openCount === 1 ? t('One thing to do first') : t('{n} things to do first', { n: openCount })
}

/** Describes the build readiness for the assistant. */
function describeReadiness({ ready, codes, issues }: BuildReadiness): string {
  return `Build readiness: ${ready ? 'ready' : `not ready; missing: ${(codes ?? issues).join(', ')}`}`
}
