import type { Result } from '#shared/result'
import { t, tr } from '../../i18n/translate'
import { answerOf, createWorks } from '../../reading'
import { useMayChange } from '../../stores/store-context'

/**
 * Does one thing at a time; settled when it is done and what it changed is read again, or when it failed. Tells which.
 * `about` names whom or what it is done to, where the page has several: the reason of a failure stands above them all.
 */
export type Act = (key: string, work: () => Promise<Result<unknown>>, done: string, about?: string) => Promise<boolean>

/** What came of an action. */
interface Note {
  key: string
  tone: 'ok' | 'error'
  text: string
}

export type Actions = ReturnType<typeof useActions>

const useWorks = createWorks<Note>()

/** The changes that the merchant makes to an app's testing. `readAgain` is settled when the new state is there. */
export function useActions(appId: string, readAgain: () => Promise<unknown>) {
  const { busy, outcome, tell, run } = useWorks(appId)
  const mayChange = useMayChange()

  const act: Act = async (key, work, done, about) => {
    const { tone } = await run(key, async () => {
      const answer = await answerOf(work())
      // Only then can the next one start: a tester who was just invited must be known, so that nobody gets two mails.
      if (answer.ok) await readAgain()
      // Somebody else may have removed what this was about.
      else void readAgain()
      if (answer.ok) return { key, tone: 'ok', text: done }
      const reason = tr(answer.error) || t('Something went wrong.')
      return { key, tone: 'error', text: about ? `${about}: ${reason}` : reason }
    })
    return tone === 'ok'
  }
  // For who may only look, every control rests as it does while something else is done.
  return { busy: mayChange ? (busy[0] ?? null) : 'nothing', note: outcome, forgetNote: () => tell(null), act }
}
