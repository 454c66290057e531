import { languageName } from '#i18n/translate'
import { deviceSnapshot } from '../../phone/device-on-show'
import { readViewing } from '../../phone/preview-viewing'

interface OutgoingMessage {
  /** A UUID, which the core's events refer to. */
  id: string
  storeId: string | null
  text: string
  attachmentIds: readonly string[]
  tab: string
  /** Whether the text is the merchant's own message, not a request written by the application. */
  isOwn: boolean
}

interface OutboxHandlers {
  onSendRejected: (messageId: string, error: unknown) => void
  onStopRejected: (error: unknown) => void
}

/**
 * Sends messages to the core, together with the page or device that the merchant is viewing. Reading this context is
 * asynchronous, so messages and stops are queued: a Stop pressed meanwhile follows the message that it should stop.
 */
export function createOutbox({ onSendRejected, onStopRejected }: OutboxHandlers) {
  let queue: Promise<unknown> = Promise.resolve()

  return {
    send({ id, storeId, text, attachmentIds, tab, isOwn }: OutgoingMessage): void {
      const viewingRequest = readViewing(storeId)
      queue = queue.then(async () => {
        const previewContext = await viewingRequest
        const device = deviceSnapshot()
        const viewing = { ...previewContext, ...(device && { device }), tab }
        window.tessly.assistant
          .send(storeId, text, languageName(), [...attachmentIds], viewing, id, isOwn)
          .catch((error: unknown) => onSendRejected(id, error))
      })
    },
    stop(): void {
      queue = queue.then(() => {
        window.tessly.assistant.cancel().catch(onStopRejected)
      })
    },
  }
}
