import { useState } from 'react'
import { t } from '#i18n/translate'
import { isRecord, type JsonRecord } from '#shared/records'
import { type Result, success } from '#shared/result'
import { useConfirm } from '#window/controls'
import { createTasksHook, fetchFromService, startJobOnce } from '#window/data'
import { type HealthProblem, type HealthProblemId, refreshHealth } from '#window/status'

/** The health status shows a started fix only after a while, so reload it again after this time. */
const HEALTH_RELOAD_DELAY_MS = 20_000

/** Error codes that require the merchant to sign in to Apple, which is only possible on the service's website. */
const SIGN_IN_ERRORS: ReadonlySet<string | undefined> = new Set(['APPLE_SESSION_MISSING', 'APPLE_SESSION_EXPIRED'])

interface Note {
  id: HealthProblemId
  text: string
  tone: 'ok' | 'warn'
}

/** The running fixes of a store by problem id, and the result of the last fix. */
const useFixTasks = createTasksHook<Note>()

/** A request that makes the service fix a problem. */
interface ServiceFix {
  path: string
  successText: string
  /** Whether the app's signing credentials show that the fix has started. */
  hasStarted: (credentials: JsonRecord) => boolean
}

export type HealthFixes = ReturnType<typeof useHealthFixes>

/** Runs the fixes for the app's health problems one at a time, and keeps track of the open form. */
export function useHealthFixes(storeId: string | null, onNewKey?: () => void) {
  const { confirm, dialog } = useConfirm()
  const tasks = useFixTasks(String(storeId))
  const [opened, setOpened] = useState<{ problem: HealthProblem; form: 'key' | 'certificates' } | null>(null)

  async function runFix(id: HealthProblemId, appId: string, { path, successText, hasStarted }: ServiceFix) {
    await tasks.run(id, async () => {
      const findStarted = async () => {
        const credentials = await fetchFromService(`/apps/${appId}/ios-credentials`)
        return isRecord(credentials) && hasStarted(credentials) ? credentials : null
      }
      // The assistant or a colleague may already have started this fix. A second signing setup could use up another of
      // Apple's few certificates.
      const started = await findStarted().catch(() => null)
      const result = started ? success(started) : await startJobOnce(`/apps/${appId}${path}`, {}, findStarted)
      void refreshHealth(storeId)
      return result.ok ? { id, text: successText, tone: 'ok' } : { id, text: failureText(result), tone: 'warn' }
    })
    // Reload even if the merchant has left this page, since other pages show the health status too.
    setTimeout(() => void refreshHealth(storeId), HEALTH_RELOAD_DELAY_MS)
  }

  const setUpSigning = (id: HealthProblemId, appId: string, successText: string) =>
    runFix(id, appId, {
      path: '/ios-credentials/generate',
      successText,
      hasStarted: ({ generating }) => Boolean(generating),
    })

  return {
    note: tasks.outcome,
    isBusy: tasks.busy.length > 0,
    /** The progress message of a problem's running fix; null if no fix is running. */
    progressText(id: HealthProblemId) {
      if (!tasks.busy.includes(id)) return null
      return id === 'push-key' ? t('Setting up push…') : t('Setting up signing…')
    },
    opened,
    dialog,

    async renewSigning(id: HealthProblemId, appId: string) {
      const question = t(
        'Make a new iPhone signing certificate and profile with your saved App Store Connect key? It takes a minute or two and doesn’t affect apps already on phones.',
      )
      if (!(await confirm(question))) return
      await setUpSigning(id, appId, t('Started. Signing is being set up — this takes a minute or two.'))
    },

    async makePushKey(id: HealthProblemId, appId: string) {
      if (!(await confirm(t('Set up the iPhone push key? We reuse a key you already have when we can.')))) return
      await runFix(id, appId, {
        path: '/push-key/generate',
        successText: t('Push key set up.'),
        hasStarted: ({ pushKey }) => isRecord(pushKey) && Boolean(pushKey.present),
      })
    },

    /** Opens the form for a problem, or closes it if it is already open. */
    toggleForm(problem: HealthProblem, form: 'key' | 'certificates') {
      setOpened(opened?.problem.id === problem.id ? null : { problem, form })
    },

    closeKeyForm(id: HealthProblemId, isSaved: boolean) {
      setOpened(null)
      if (isSaved) {
        tasks.setOutcome({ id, text: t('Key saved. Checking again…'), tone: 'ok' })
        onNewKey?.()
      }
      void refreshHealth(storeId)
    },

    async closeCertificates(id: HealthProblemId, appId: string, isRemoved: boolean) {
      setOpened(null)
      if (isRemoved) await setUpSigning(id, appId, t('Removed. Signing is being set up again.'))
    },
  }
}

function failureText({ error, code }: Extract<Result<unknown>, { ok: false }>): string {
  if (SIGN_IN_ERRORS.has(code)) {
    return t('This needs a one-time Apple sign-in on the Tessaly website, then try again.')
  }
  return error || t('That didn’t work.')
}
