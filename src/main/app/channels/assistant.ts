import { MAX_MESSAGE_LENGTH, type ViewingContext } from '#shared/assistant'
import { cutText } from '#shared/cut-text'
import { MAX_MESSAGE_FILES } from '#shared/files'
import { listOr } from '#shared/records'
import { cancelClaudeSignIn, claudeStatus, signInToClaude } from '../../assistant/claude/claude-code'
import { createAssistant } from '../../assistant/run/assistant'
import { draftEmail } from '../../assistant/run/email-drafts'
import type { MerchantMessage } from '../../assistant/run/merchant-message'
import { prepareRuns } from '../../assistant/run/run-options'
import { claudeUsage, refreshClaudeUsage } from '../../assistant/run/usage-limits'
import { desktop } from '../../base/desktop'
import { handle, handleWithCaller, pushTo, type Readers } from '../../base/requests'
import { isOn, text, textOrEmpty, textOrNull, unchecked } from '../arguments'

const LANGUAGE_NAME = /^[A-Za-z ()-]{2,40}$/
const UUID = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i

/** Parsers for the arguments of a chat message. Missing and invalid values are left out. */
export const MESSAGE_READERS: Readers<'assistant:send'> = [
  textOrNull,
  (text) => cutText(textOrEmpty(text), MAX_MESSAGE_LENGTH),
  // Check the language's name, because it becomes part of the assistant's instructions.
  (language) => (typeof language === 'string' && LANGUAGE_NAME.test(language) ? language : undefined),
  (ids) =>
    listOr(ids)
      .filter((id) => typeof id === 'string')
      .slice(0, MAX_MESSAGE_FILES),
  unchecked,
  (id) => (typeof id === 'string' && UUID.test(id) ? id : undefined),
  isOn,
]

/** Creates the handlers for the chat with the assistant, and for Claude Code. */
export function assistantRequests() {
  const assistant = createAssistant()
  desktop().onBeforeQuit(assistant.quit)
  // Cancel a reply in progress, because the reloaded page doesn't know about it.
  desktop().onPageCrash(assistant.cancel)
  const arrived = new Set<string>()
  return [
    handleWithCaller('assistant:send', MESSAGE_READERS, (caller, ...args) => {
      const message = merchantMessage(...args)
      // Ignore duplicates: after a lost connection, the window sends a message again, because it may not have arrived.
      if (message.id && arrived.has(message.id)) return
      if (message.id) arrived.add(message.id)
      // The reply is sent as events to the window that sent the message.
      void assistant.sendMessage(message, (event) => pushTo(caller, 'assistant:event', event))
    }),
    handle('assistant:prepare', [], prepareRuns),
    handle('assistant:cancel', [], assistant.cancel),
    handle('assistant:reset', [textOrNull], (storeId = null) => assistant.reset(storeId)),
    handle('assistant:clear', [textOrNull], (storeId = null) => assistant.clear(storeId)),
    handle('assistant:goOn', [text], assistant.goOn),
    handle('assistant:draftEmail', [unchecked], draftEmail),

    handle('claude:status', [], claudeStatus),
    handle('claude:login', [], signInToClaude),
    handle('claude:cancelLogin', [], cancelClaudeSignIn),
    handle('claude:usage', [], async () => {
      await refreshClaudeUsage()
      return claudeUsage()
    }),
  ]
}

export function merchantMessage(
  storeId: string | null,
  text: string,
  language = 'English',
  attachmentIds: string[] = [],
  viewing?: ViewingContext,
  messageId?: string,
  isOwn = false,
): MerchantMessage {
  return {
    storeId,
    text,
    isOwn,
    language,
    attachmentIds,
    viewing,
    ...(messageId && { id: messageId as MerchantMessage['id'] }),
  }
}
