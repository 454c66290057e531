import { t, tr } from '#i18n/translate'
import type { Result } from '#shared/result'
import { catchAsFailure, createTasksHook } from '#window/data'
import { useCanEditStore } from '../../stores/store-context'

/** Runs an action. Call this only while no other action is running. */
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

/** Runs the merchant's changes to testers and builds. `reload` reloads the page's data after a change. */
export function useTestingActions(appId: string, reload: () => void) {
  const { busy, outcome, run } = useTestingTasks(appId)
  const canEdit = useCanEditStore()

  const runAction: RunTestingAction = (key, work, successMessage) =>
    run(key, async () => {
      const response = await catchAsFailure(work())
      if (!response.ok) return { tone: 'error', text: tr(response.error) || t('Something went wrong.') }
      reload()
      return { tone: 'ok', text: successMessage }
    })
  // With view-only access, all controls are disabled as if another action were running.
  return {
    busy: canEdit ? (busy[0] ?? null) : 'view-only',
    note: outcome,
    runAction,
  }
}
