import { t, tr } from '#i18n/translate'
import type { Result } from '#shared/result'
import { catchAsFailure, createTasksHook } from '#window/data'
import { useCanEditStore } from '../../stores/store-context'

/**
 * Runs an action. Call this only while no other action is running. Resolves after the page's data is reloaded, or on
 * failure.
 */
export type RunTestingAction = (
  key: string,
  work: () => Promise<Result<unknown>>,
  successMessage: string,
) => Promise<unknown>

/** The result of the last action. */
interface Note {
  tone: 'ok' | 'error'
  text: string
}

export type TestingActions = ReturnType<typeof useTestingActions>

const useTestingTasks = createTasksHook<Note>()

/** Runs the merchant's changes to testers and builds. `reload` resolves when the page's data is reloaded. */
export function useTestingActions(appId: string, reload: () => Promise<unknown>) {
  const { busy, outcome, run } = useTestingTasks(appId)
  const canEdit = useCanEditStore()

  const runAction: RunTestingAction = (key, work, successMessage) =>
    run(key, async () => {
      const response = await catchAsFailure(work())
      if (!response.ok) return { tone: 'error', text: tr(response.error) || t('Something went wrong.') }
      // Reload before the next action, so that a new tester is listed and can't be invited twice.
      await reload()
      return { tone: 'ok', text: successMessage }
    })
  // With view-only access, all controls are disabled as if another action were running.
  return {
    busy: canEdit ? (busy[0] ?? null) : 'view-only',
    note: outcome,
    runAction,
  }
}
