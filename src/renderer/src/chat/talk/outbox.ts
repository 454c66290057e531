import { languageName } from '#i18n/translate'
import { deviceSnapshot } from '../../phone/device-on-show'
import { readViewing } from '../../phone/preview-viewing'

interface Outgoing {
  /** A UUID, which the core's events refer to. */
  id: string
  storeId: string | null
  text: string
  attachmentIds: readonly string[]
  tab: string
  isOwn: boolean
}

interface Refusals {
  onSendRefused: (messageId: string, error: unknown) => void
  onStopRefused: (error: unknown) => void
}

/**
 * Sends messages to the core with what the merchant was looking at. Finding that out takes a moment, so everything is
 * sent in order: a Stop pressed meanwhile stops the message before it.
 */
export function createOutbox({ onSendRefused, onStopRefused }: Refusals) {
  let last: Promise<unknown> = Promise.resolve()

  return {
    send({ id, storeId, text, attachmentIds, tab, isOwn }: Outgoing): void {
      const reading = readViewing(storeId)
      last = last.then(async () => {
        const seen = await reading
        const device = deviceSnapshot()
        const viewing = { ...seen, ...(device && { device }), tab }
        window.tessly.assistant
          .send(storeId, text, languageName(), [...attachmentIds], viewing, id, isOwn)
          .catch((error: unknown) => onSendRefused(id, error))
      })
    },
    stop(): void {
      last = last.then(() => {
        window.tessly.assistant.cancel().catch(onStopRefused)
      })
    },
  }
}
