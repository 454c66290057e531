import { chatKeyOf } from '#shared/assistant'
import type { AttachmentMeta } from '#shared/files'
import { sendWindowEvent } from '../window-events'
import { showChat } from './chat-open'
import { attachToDraft } from './write/drafts'

/** Opens the chat beside the design with files that go with whatever the merchant writes there. */
export function offerInChat(storeId: string, files: readonly AttachmentMeta[]): void {
  attachToDraft(chatKeyOf(storeId), files)
  sendWindowEvent('tsl-open-tab', 'simulator')
  showChat()
}
