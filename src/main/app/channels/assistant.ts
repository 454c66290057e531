import { type EmailDraftRequest, MAX_MESSAGE_LENGTH } from '../../../shared/assistant'
import { cutText } from '../../../shared/cut-text'
import { createAssistant } from '../../assistant/run/assistant'
import { login, status } from '../../assistant/run/claude-code'
import { draftEmail } from '../../assistant/run/email-drafts'
import type { MerchantMessage } from '../../assistant/run/merchant-message'
import { refreshLive, usage } from '../../assistant/run/usage-limits'
import { desktop } from '../../base/desktop'
import { handle, handleFrom, pushTo } from '../../base/requests'
import { optionalText, patch, textOrEmpty } from '../arguments'

const MAX_ATTACHMENTS = 10
const LANGUAGE_NAME = /^[A-Za-z ()-]{2,40}$/
const UUID = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i

/** The merchant's talk with the assistant, and the Claude Code that it runs on. */
export function registerAssistant(): void {
  const assistant = createAssistant()
  desktop().onBeforeQuit(assistant.quit)
  handleFrom('assistant:send', (caller, ...args) => {
    // The reply comes in pushes, to the window that asked.
    void assistant.sendMessage(merchantMessage(...args), (event) => pushTo(caller, 'assistant:event', event))
  })
  handle('assistant', 'cancel', assistant.cancel)
  handle('assistant', 'reset', (storeId) => assistant.reset(optionalText(storeId) ?? null))
  handle('assistant', 'clear', (storeId) => assistant.clear(optionalText(storeId) ?? null))
  handle('assistant', 'draftEmail', (request) => draftEmail(patch(request) as unknown as EmailDraftRequest))

  handle('claude', 'status', status)
  handle('claude', 'login', login)
  handle('claude', 'usage', async () => {
    await refreshLive()
    return usage()
  })
}

/** A message as the page sends it. What is missing or of the wrong kind is left out. */
export function merchantMessage(
  storeId?: unknown,
  text?: unknown,
  language?: unknown,
  attachmentIds?: unknown,
  viewing?: unknown,
  messageId?: unknown,
): MerchantMessage {
  return {
    storeId: optionalText(storeId) ?? null,
    text: cutText(textOrEmpty(text), MAX_MESSAGE_LENGTH),
    // It becomes part of a sentence that the assistant obeys.
    language: typeof language === 'string' && LANGUAGE_NAME.test(language) ? language : 'English',
    attachmentIds: Array.isArray(attachmentIds)
      ? attachmentIds.filter((id) => typeof id === 'string').slice(0, MAX_ATTACHMENTS)
      : [],
    viewing,
    ...(typeof messageId === 'string' && UUID.test(messageId) && { id: messageId as MerchantMessage['id'] }),
  }
}
