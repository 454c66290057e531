import { useEffect, useEffectEvent, useRef } from 'react'
import { t } from '#i18n/translate'
import { useCurrentStoreId } from '../../stores/store-context'
import { useChat } from './chat-context'

/**
 * Asks the assistant to explain a failure on the page and fix what it can: once per failure, when no reply is running.
 * `about` introduces the failure to the assistant; the chat shows `displayText` instead.
 */
export function useAutoHelp(
  problem: string | null | undefined,
  about: string,
  displayText: string,
  onSent?: () => void,
): void {
  const [storeId] = useCurrentStoreId()
  const { runningKey, ask } = useChat()
  const reportedProblem = useRef<string>(null)
  const isIdle = runningKey === null

  const askForHelp = useEffectEvent((failure: string) => {
    const request = t(
      'Please check it (get_publish_status), fix what you can, and tell me in plain words what happened and what I should do next.',
    )
    ask(storeId, `${about}\n\nWhat went wrong: ${failure}\n\n${request}`, displayText)
    onSent?.()
  })

  useEffect(() => {
    if (!problem || !isIdle || problem === reportedProblem.current) return
    reportedProblem.current = problem
    askForHelp(problem)
  }, [problem, isIdle])
}
