import { useEffect, useRef, useState } from 'react'
import { t, tr, type UiText } from '#i18n/translate'
import type { Result } from '#shared/result'
import { TAB_TITLES } from '#shared/tabs'
import { currentTab, useChat } from '#window/chat'
import { describeChangeError } from '#window/data'

/**
 * The result of the merchant's last action in a store, for `ResultLine`. If an action fails after the merchant has left
 * the store or the page, the error appears in the store's chat.
 */
export function useActionResult(storeId: string): [Result<UiText> | null, (outcome: Result<UiText> | null) => void] {
  const { note } = useChat()
  const [result, setResult] = useState<Result<UiText> | null>(null)
  const [tab] = useState(currentTab)
  const isMounted = useRef(true)
  useEffect(() => {
    isMounted.current = true
    return () => {
      isMounted.current = false
    }
  }, [])

  function showResult(outcome: Result<UiText> | null) {
    if (isMounted.current) setResult(outcome)
    else if (outcome && !outcome.ok) {
      // Name the tab, since “Your change didn't go through” alone would be unclear in a chat.
      const notice = t('On the {tab} tab: {reason}', {
        tab: t(TAB_TITLES[tab]),
        reason: tr(describeChangeError(outcome.error)),
      })
      note(storeId, { kind: outcome.unknownOutcome ? 'notice' : 'error', message: notice })
    }
  }
  return [result, showResult]
}
