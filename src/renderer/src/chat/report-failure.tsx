import { t } from '#i18n/translate'
import { Button } from '#window/controls'
import { useCurrentStoreId } from '../stores/store-context'
import { useChat } from './talk/chat-context'
import { appendHiddenContext } from './talk/help-requests'

interface ReportFailureProps {
  /** The action that failed, as the merchant would describe it. */
  what: string
  /** Error details for the assistant, which the chat doesn't show. */
  context: string
}

/** A button that asks the assistant to report a failure to the Tessaly team. The merchant approves the text first. */
export function ReportFailure({ what, context }: ReportFailureProps) {
  const [storeId] = useCurrentStoreId()
  const { runningKey, ask } = useChat()

  function report() {
    const request = t('Please report this to the Tessaly team so they can help: {what}.', { what })
    ask(storeId, appendHiddenContext(request, context), t('Report this to the Tessaly team'))
  }

  return (
    <Button
      variant="link"
      size="small"
      title={t('The assistant writes the report and asks you before it is sent')}
      disabled={runningKey !== null}
      onClick={report}
    >
      {t('Report this to Tessaly')}
    </Button>
  )
}
