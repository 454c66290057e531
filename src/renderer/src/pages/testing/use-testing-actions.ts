import { t, tr } from '#i18n/translate'
import type { Result } from '#shared/result'
import { createTasks, resultOf } from '#window/reading'
import { useCanEditStore } from '../../stores/store-context'

/**
 * Runs one action at a time. Resolves when it is done and its result is reloaded, or when it has failed; true on
 * success. `about` names its person or thing, where the page has several: an error shows above them all.
 */
export type RunAction = (
  key: string,
  work: () => Promise<Result<unknown>>,
  done: string,
  about?: string,
) => Promise<boolean>

/** The result of an action. */
interface Note {
  key: string
  tone: 'ok' | 'error'
  text: string
}

export type TestingActions = ReturnType<typeof useTestingActions>

const useWorks = createTasks<Note>()

/** The changes that the merchant makes to an app's testing. `readAgain` resolves when the new state is loaded. */
export function useTestingActions(appId: string, readAgain: () => Promise<unknown>) {
  const { busy, outcome, tell, run } = useWorks(appId)
  const mayChange = useCanEditStore()

  const act: RunAction = async (key, work, done, about) => {
    const { tone } = await run(key, async () => {
      const answer = await resultOf(work())
      // Reload before the next action: a tester who was just invited must be listed, so that nobody is invited twice.
      if (answer.ok) await readAgain()
      // Reload: somebody else may have removed the tester or the group.
      else void readAgain()
      if (answer.ok) return { key, tone: 'ok', text: done }
      const reason = tr(answer.error) || t('Something went wrong.')
      return { key, tone: 'error', text: about ? `${about}: ${reason}` : reason }
    })
    return tone === 'ok'
  }
  // With view-only access, all controls are disabled as if another action were running.
  return { busy: mayChange ? (busy[0] ?? null) : 'nothing', note: outcome, forgetNote: () => tell(null), act }
}
