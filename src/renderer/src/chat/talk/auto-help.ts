import { useEffect, useEffectEvent, useRef } from 'react'
import { type Line, t } from '#i18n/translate'
import { useCurrentStoreId } from '../../stores/store-context'
import { useChat } from './chat-context'

interface AutoHelp {
  /** How the message to the assistant begins. */
  about: string
  /** What the chat shows as the merchant's message. */
  shown: Line
  onSent?: () => void
}

/**
 * Tells the assistant about a failure on the page, to explain it and fix what it can: once for each problem, as soon as
 * no reply is running.
 */
export function useAutoHelp(problem: string | null | undefined, { about, shown, onSent }: AutoHelp): void {
  const [storeId] = useCurrentStoreId()
  const { runningKey, ask } = useChat()
  const askedAbout = useRef<string>(null)
  const isFree = runningKey === null

  const askForHelp = useEffectEvent((failure: string) => {
    const request = t(
      'Please check it (get_publish_status), fix what you can, and tell me in plain words what happened and what I should do next.',
    )
    ask(storeId, `${about}\n\nWhat went wrong: ${failure}\n\n${request}`, shown, { stays: true })
    onSent?.()
  })

  useEffect(() => {
    if (!problem || !isFree || problem === askedAbout.current) return
    askedAbout.current = problem
    askForHelp(problem)
  }, [problem, isFree])
}
