import { failure, type Result } from '#shared/result'
import { t } from '../../i18n/translate'
import { createReading, useReading } from '../../reading'
import { useMayChange } from '../../stores/store-context'

interface Work {
  /** The key of what is being done. */
  busy: string | null
  /** What became of the last one. */
  note: { tone: 'ok' | 'error'; text: string } | null
}

/**
 * Does one thing at a time; settled when it is done and what it changed is read again, or when it failed. Tells which.
 */
export type Act = (key: string, work: () => Promise<Result<unknown>>, done: string) => Promise<boolean>

const IDLE: Work = { busy: null, note: null }

// It is put here and never read from anywhere: what was begun goes on while the merchant looks at another page.
const works = createReading(async () => IDLE, { freshMs: Number.POSITIVE_INFINITY })

/** The changes that the merchant makes to an app's testing. `readAgain` is settled when the new state is there. */
export function useActions(appId: string, readAgain: () => Promise<unknown>) {
  const { busy, note } = useReading(works, appId).value ?? IDLE
  const mayChange = useMayChange()

  const act: Act = async (key, work, done) => {
    works.put(appId, { busy: key, note: null })
    const answer = await work().catch((reason: Error) => failure(reason.message))
    // Only then can the next one start: a tester who was just invited must be known, so that nobody gets two mails.
    if (answer.ok) await readAgain()
    const text = answer.ok ? done : answer.error || t('Something went wrong.')
    works.put(appId, { busy: null, note: { tone: answer.ok ? 'ok' : 'error', text } })
    return answer.ok
  }
  // For who may only look, every control rests as it does while something else is done.
  return { busy: mayChange ? busy : 'nothing', note, forgetNote: () => works.put(appId, IDLE), act }
}
