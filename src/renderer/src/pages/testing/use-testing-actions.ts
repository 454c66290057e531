import { t, tr } from '#i18n/translate'
import type { Result } from '#shared/result'
import { catchAsFailure, createTasksHook } from '#window/data'
import { useCanEditStore } from '../../stores/store-context'

/**
 * Runs an action. Call this only while no other action is running. Resolves to true on success, after the page's data
 * is reloaded, and to false on failure. `about` names the tester or group in the error, which is shown above the whole
 * list.
 */
export type RunTestingAction = (
  key: string,
  work: () => Promise<Result<unknown>>,
  successMessage: string,
  about?: string,
) => Promise<boolean>

/** The result message of the action with this key. */
interface Note {
  key: string
  tone: 'ok' | 'error'
  text: string
}

export type TestingActions = ReturnType<typeof useTestingActions>

const useTestingTasks = createTasksHook<Note>()

/** Runs the merchant's changes to testers and builds. `reload` resolves when the page's data is reloaded. */
export function useTestingActions(appId: string, reload: () => Promise<unknown>) {
  const { busy, outcome, setOutcome, run } = useTestingTasks(appId)
  const canEdit = useCanEditStore()

  const runAction: RunTestingAction = async (key, work, successMessage, about) => {
    const { tone } = await run(key, async () => {
      const response = await catchAsFailure(work())
      if (response.ok) {
        // Reload before the next action, so that a new tester is listed and can't be invited twice.
        await reload()
        return { key, tone: 'ok', text: successMessage }
      }
      // Reload in the background, since somebody else may have removed the tester or the group.
      void reload()
      const reason = tr(response.error) || t('Something went wrong.')
      return { key, tone: 'error', text: about ? `${about}: ${reason}` : reason }
    })
    return tone === 'ok'
  }
  // With view-only access, all controls are disabled as if another action were running.
  return {
    busy: canEdit ? (busy[0] ?? null) : 'view-only',
    note: outcome,
    forgetNote: () => setOutcome(null),
    runAction,
  }
}
