import { useState } from 'react'
import { t } from '#i18n/translate'
import type { Result } from '#shared/result'
import { Button, ExternalLink, ExternalLinkArrow, Notice } from '#window/controls'
import { createTasksHook, type QueryState, useManualRefresh, verifyChange } from '#window/data'
import { type PlayAccountKind, readPlayAccountKind, savePlayAccountKind } from '#window/release'
import { appConfig } from '../../../app-config'
import { fetchGooglePlaySetup, type GooglePlaySetup, type PlayCredentials } from '../publish-data'
import shared from './forms.module.css'
import styles from './play-setup.module.css'
import { type PlaySetupStep, parsePlaySetupSteps } from './play-steps'
import { ServiceAccountForm } from './service-account-form'
import { type PlatformSetupStep, SetupCard } from './setup-card'
import { useHealthRefresh } from './use-health-refresh'
import { usePlayConnection } from './use-play-connection'

/** Steps to do in the Play Console. If the service sends no URL for a step, the button opens the console itself. */
const CONSOLE_STEPS: ReadonlySet<string> = new Set([
  'app_record',
  'first_upload',
  'listing',
  'app_access',
  'declarations',
  'closed_test',
  'content',
  'closed_testing',
])

interface PlaySetupProps {
  appId: string
  play: QueryState<GooglePlaySetup>
  creds: QueryState<PlayCredentials>
  /** Reloads `play` and `creds`, and resolves once both have loaded. */
  onChanged: () => Promise<void>
}

/** The setup steps for Google Play: first the connection, then the steps that the service lists. */
export function PlaySetup({ appId, play, creds, onChanged }: PlaySetupProps) {
  const setup = play.value
  const steps = setup ? parsePlaySetupSteps(setup) : []
  const connectStep = steps.find(({ id }) => id === 'connect')
  const isConnected = setup?.connected ?? false
  useHealthRefresh(setup?.connected)
  const connection = usePlayConnection(appId, isConnected, onChanged)
  const [savedEmail, setSavedEmail] = useState<string | null>(null)
  const { isReloading: isChecking, reload: checkAgain } = useManualRefresh(play, onChanged)
  // The card shows one error, that of the latest action.
  const actions = useStepActions(appId, { canSign: isConnected, onChanged, onFailed: connection.clearError })

  function getConnectStatus(): PlatformSetupStep['status'] {
    if (play.kind === 'loading' || connection.isWaiting) return 'busy'
    if (isConnected) return 'done'
    // If the service can't read the Play Console, it is unknown whether the app is connected.
    return setup?.unavailable ? 'unknown' : 'todo'
  }

  function getConnectSummary(): string {
    if (connectStep?.account) return t('Connected as {account}', { account: connectStep.account })
    const email = savedEmail ?? creds.value?.serviceAccountEmail
    return email ? t('Saved · {email}', { email }) : t('Connected')
  }

  function startConnection() {
    actions.clearError()
    void connection.connect()
  }

  function renderConnectButtons() {
    if (isConnected || connection.isDisconnecting) {
      return (
        <div className={shared.link}>
          <Button variant="link" size="small" busy={connection.isDisconnecting} onClick={connection.switchAccount}>
            {t('Wrong account? Connect a different one')}
          </Button>
        </div>
      )
    }
    if (setup?.oauthAvailable === false) {
      return (
        <ServiceAccountForm
          appId={appId}
          onSaved={(email) => {
            setSavedEmail(email)
            void onChanged()
          }}
        />
      )
    }
    return (
      <div className={shared.ways}>
        <Button
          variant="primary"
          size="small"
          busy={connection.isWaiting}
          disabled={play.kind === 'loading'}
          onClick={startConnection}
        >
          {connection.isWaiting ? t('Waiting for Google…') : t('Connect Google Play')}
          <ExternalLinkArrow />
        </Button>
        {connection.isWaiting && (
          <Button variant="link" size="small" onClick={connection.cancel}>
            {t('Cancel')}
          </Button>
        )}
        <Button variant="link" size="small" busy={isChecking} onClick={checkAgain}>
          {t('Check again')}
        </Button>
      </div>
    )
  }

  const connectStatus = getConnectStatus()
  // Once the connection is done, its step is folded away, so an error is shown at the step that has failed.
  const isFolded = connectStatus === 'done'
  const error = connection.error ?? (isFolded ? null : (actions.failedStep?.error ?? null))
  const connect: PlatformSetupStep = {
    id: 'connect',
    title: connectStep?.title || t('Connect Google Play'),
    status: connectStatus,
    owner: connectStep?.owner ?? 'merchant_once',
    summary: getConnectSummary(),
    detail: getConnectDetail(setup),
    body: (
      <>
        {renderConnectButtons()}
        {error !== null && <Notice tone="error">{error}</Notice>}
      </>
    ),
  }

  const storeUrl = setup?.firstReleaseDone && setup.storeUrl
  return (
    <SetupCard
      title={t('Store setup')}
      items={[
        connect,
        ...steps.filter(({ id }) => id !== 'connect').map((step) => toSetupStep(step, actions, isFolded)),
      ]}
      about={t("Google Play is connected and every step is done. Submit a build whenever you're ready.")}
      extra={
        storeUrl && (
          <p className={styles.end}>
            <ExternalLink href={storeUrl}>{t('Open on Google Play')}</ExternalLink>
          </p>
        )
      }
    />
  )
}

function getConnectDetail(setup: GooglePlaySetup | null): string | null {
  if (setup?.unavailable) return t('We could not read your Play Console right now. Try again in a minute.')
  return t(
    "One click. You'll sign in with the Google account that owns your Play Console — nothing to download or set up.",
  )
}

type StepActions = ReturnType<typeof useStepActions>

/** The setup step in progress, keyed by app id, and the error of the last failed step. */
const useStepTasks = createTasksHook<{ stepId: string; error: string }>()

interface StepActionOptions {
  canSign: boolean
  onChanged: () => Promise<void>
  onFailed: () => void
}

/** Returns the actions for the setup steps. Only one can run at a time. */
function useStepActions(appId: string, { canSign, onChanged, onFailed }: StepActionOptions) {
  const { busy, outcome: failedStep, setOutcome, run } = useStepTasks(appId)
  const [accountKind, setAccountKind] = useState(() => readPlayAccountKind(appId))

  const runStep = (stepId: string, request: Promise<Result<unknown>>, isDone: (step: PlaySetupStep) => boolean) =>
    run(stepId, async () => {
      const result = await verifyChange(request, async () => {
        const current = parsePlaySetupSteps(await fetchGooglePlaySetup(appId))
        return current.find((step) => step.id === stepId && isDone(step)) ?? null
      })
      if (!result.ok) {
        onFailed()
        return { stepId, error: result.error }
      }
      void onChanged()
      return null
    })

  return {
    busyStep: busy[0] ?? null,
    failedStep,
    clearError: () => setOutcome(null),
    /** Whether the signing key can be set up, which needs a connection to Google Play. */
    canSign,
    accountKind,
    confirm: (stepId: string, done: boolean) =>
      runStep(
        stepId,
        window.tessly.api.post(`/apps/${appId}/play-journey/confirm`, { stepId, done }),
        ({ isConfirmed }) => isConfirmed === done,
      ),
    setUpSigning: (stepId: string) =>
      runStep(stepId, window.tessly.api.post(`/apps/${appId}/android-signing`, {}), ({ status }) => status === 'done'),
    chooseKind(kind: PlayAccountKind) {
      savePlayAccountKind(appId, kind)
      setAccountKind(kind)
    },
  }
}

function toSetupStep(step: PlaySetupStep, actions: StepActions, showsError: boolean): PlatformSetupStep {
  const { id, title, owner } = step
  return {
    id,
    title,
    owner,
    status: getStepStatus(step, actions),
    summary: getStepSummary(step, actions),
    detail: getStepDetail(step),
    body: (
      <>
        {step.parts.length > 0 && (
          <ul className={styles.parts}>
            {step.parts.map((part) => (
              <li key={part.label}>{part.isDone ? <s>{part.label}</s> : part.label}</li>
            ))}
          </ul>
        )}
        {step.status !== 'done' && <OpenStepButtons step={step} actions={actions} />}
        {step.status === 'done' && step.parts.length > 0 && <DoneStepButtons step={step} actions={actions} />}
        {showsError && actions.failedStep?.stepId === id && <Notice tone="error">{actions.failedStep.error}</Notice>}
      </>
    ),
  }
}

function getStepStatus(
  { id, status, isVerifiable }: PlaySetupStep,
  { busyStep }: StepActions,
): PlatformSetupStep['status'] {
  if (busyStep === id) return 'busy'
  if (status !== 'open') return status
  return isVerifiable ? 'todo' : 'unknown'
}

function getStepSummary({ id, isVerifiable, isConfirmed }: PlaySetupStep, { accountKind }: StepActions): string {
  if (isConfirmed && id === 'closed_test' && accountKind === 'exempt') return t('Not needed for your account')
  return isConfirmed && !isVerifiable ? t('You confirmed this') : t('Done')
}

function getStepDetail({ isVerifiable, detail }: PlaySetupStep): string | null {
  if (detail !== null) return detail
  return isVerifiable ? null : t("Google gives us no way to check this one, so it's yours to tick once it's done.")
}

interface StepButtonsProps {
  step: PlaySetupStep
  actions: StepActions
}

function OpenStepButtons({ step: { id, url, isVerifiable }, actions }: StepButtonsProps) {
  if (id === 'closed_test' && actions.accountKind === null) return <AccountQuestion stepId={id} actions={actions} />
  const isBusy = actions.busyStep !== null
  const isSettingUp = actions.busyStep === id
  const needsSigningKey = id === 'signing'
  const page = url ?? (CONSOLE_STEPS.has(id) ? appConfig.TSL_PLAY_CONSOLE_URL : null)
  const hasButtons = needsSigningKey || page !== null || !isVerifiable
  if (!hasButtons) return null
  return (
    <div className={shared.ways}>
      {needsSigningKey && (
        <Button
          size="small"
          busy={isSettingUp}
          disabled={!actions.canSign || (isBusy && !isSettingUp)}
          onClick={() => actions.setUpSigning(id)}
        >
          {isSettingUp ? t('Setting up…') : t('Set up signing key')}
        </Button>
      )}
      {page !== null && (
        <Button size="small" onClick={() => window.tessly.openExternal(page)}>
          {url ? t('Open') : t('Open Play Console')}
          <ExternalLinkArrow />
        </Button>
      )}
      {!isVerifiable && (
        <Button variant="link" size="small" disabled={isBusy} onClick={() => actions.confirm(id, true)}>
          {t("I've done this")}
        </Button>
      )}
    </div>
  )
}

/** Asks for the type of Google Play account, which Google doesn't report: only some types need a closed test. */
function AccountQuestion({ stepId, actions }: { stepId: string; actions: StepActions }) {
  const isBusy = actions.busyStep !== null
  return (
    <div className={styles.question}>
      <p>
        {t(
          'Which kind of Google Play account is it? Google asks for this test only from personal accounts made after 13 Nov 2023.',
        )}
      </p>
      <div className={shared.ways}>
        <Button
          size="small"
          disabled={isBusy}
          onClick={() => {
            actions.chooseKind('exempt')
            void actions.confirm(stepId, true)
          }}
        >
          {t('Organisation, or personal before Nov 2023')}
        </Button>
        <Button size="small" disabled={isBusy} onClick={() => actions.chooseKind('personal')}>
          {t('Personal, made after Nov 2023')}
        </Button>
      </div>
    </div>
  )
}

/** Lets the merchant undo their confirmation of a step that Google can't verify. */
function DoneStepButtons({ step: { id, isVerifiable, isConfirmed }, actions }: StepButtonsProps) {
  const isExempt = id === 'closed_test' && actions.accountKind === 'exempt'
  const canUndo = isExempt || (isConfirmed && !isVerifiable)
  if (!canUndo) return null

  function undoConfirmation() {
    if (isExempt) actions.chooseKind('personal')
    void actions.confirm(id, false)
  }

  return (
    <div className={shared.link}>
      <Button variant="link" size="small" disabled={actions.busyStep !== null} onClick={undoConfirmation}>
        {isExempt ? t('My account is personal (after Nov 2023)') : t('Not done after all')}
      </Button>
    </div>
  )
}
