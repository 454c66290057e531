import { t } from '#i18n/translate'
import { IconButton } from '#window/controls'
import { useCurrentStoreId } from '../stores/store-context'
import { useChat } from './talk/chat-context'
import { appendHiddenContext } from './talk/help-requests'

interface AskAiProps {
  /** Defaults to the current store; null means the chat without a store. */
  storeId?: string | null
  about: string
  /** Extra context for the assistant, which the chat doesn't show. */
  context?: string
  label?: string
}

/** An icon button that asks the assistant for step-by-step guidance on `about`. */
export function AskAi({ storeId, about, context, label }: AskAiProps) {
  const [currentStoreId] = useCurrentStoreId()
  const { runningKey, ask } = useChat()

  function askForGuidance() {
    const request = t(
      'Guide me through "{about}" step by step: what it means for my store and exactly what I should do next.',
      { about },
    )
    ask(storeId === undefined ? currentStoreId : storeId, appendHiddenContext(request, context), request)
  }

  return (
    <IconButton
      icon="sparkle"
      size="small"
      label={label ?? t('Ask the assistant about this')}
      disabled={runningKey !== null}
      onClick={askForGuidance}
    />
  )
}
