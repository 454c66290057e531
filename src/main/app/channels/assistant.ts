import { MAX_MESSAGE_LENGTH, type ViewingContext } from '#shared/assistant'
import { MAX_MESSAGE_ATTACHMENTS } from '#shared/files'
import { listOrEmpty } from '#shared/records'
import { truncateText } from '#shared/truncate-text'
import * as claudeCode from '../../assistant/claude/claude-code'
import { createAssistant } from '../../assistant/run/assistant'
import { draftEmail } from '../../assistant/run/email-drafts'
import type { MerchantMessage } from '../../assistant/run/merchant-message'
import * as usageLimits from '../../assistant/run/usage-limits'
import { desktop } from '../../base/desktop'
import { type ArgumentParsers, createHandlerWithCaller, handle, sendEventTo } from '../../base/requests'
import { acceptUnvalidated, parseString, parseStringOrEmpty, parseStringOrNull } from '../arguments'

const LANGUAGE_NAME = /^[A-Za-z ()-]{2,40}$/
const UUID = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i

/** Parsers for the arguments of a chat message. Missing and invalid values are left out. */
export const MESSAGE_ARGUMENT_PARSERS: ArgumentParsers<'assistant:send'> = [
  parseStringOrNull,
  (text) => truncateText(parseStringOrEmpty(text), MAX_MESSAGE_LENGTH),
  // Check the language's name, because it becomes part of the assistant's instructions.
  (language) => (typeof language === 'string' && LANGUAGE_NAME.test(language) ? language : undefined),
  (ids) =>
    listOrEmpty(ids)
      .filter((id) => typeof id === 'string')
      .slice(0, MAX_MESSAGE_ATTACHMENTS),
  acceptUnvalidated,
  (id) => (typeof id === 'string' && UUID.test(id) ? id : undefined),
  (isOwn) => isOwn !== false,
]

/** Creates the handlers for the chat with the assistant, and for Claude Code. */
export function createAssistantHandlers() {
  const assistant = createAssistant()
  desktop().onBeforeQuit(assistant.quit)
  // Cancel a reply in progress, because the reloaded page doesn't know about it.
  desktop().onPageCrash(assistant.cancel)
  const receivedIds = new Set<string>()
  return [
    createHandlerWithCaller('assistant:send', MESSAGE_ARGUMENT_PARSERS, (caller, ...args) => {
      const message = createAgentMessage(...args)
      // Ignore duplicates: after a lost connection, the window sends a message again, because it may not have arrived.
      if (message.id && receivedIds.has(message.id)) return
      if (message.id) receivedIds.add(message.id)
      // The reply is sent as events to the window that sent the message.
      void assistant.sendMessage(message, (event) => sendEventTo(caller, 'assistant:event', event))
    }),
    handle('assistant:cancel', [], assistant.cancel),
    handle('assistant:reset', [parseStringOrNull], (storeId = null) => assistant.reset(storeId)),
    handle('assistant:clear', [parseStringOrNull], (storeId = null) => assistant.clear(storeId)),
    handle('assistant:goOn', [parseString], assistant.goOn),
    handle('assistant:draftEmail', [acceptUnvalidated], draftEmail),

    handle('claude:status', [], claudeCode.status),
    handle('claude:login', [], claudeCode.login),
    handle('claude:usage', [], async () => {
      await usageLimits.refreshLive()
      return usageLimits.usage()
    }),
  ]
}

export function createAgentMessage(
  storeId: string | null,
  text: string,
  language = 'English',
  attachmentIds: string[] = [],
  viewing?: ViewingContext,
  messageId?: string,
  isFromMerchant = true,
): MerchantMessage {
  return {
    storeId,
    text,
    isFromMerchant,
    language,
    attachmentIds,
    viewing,
    ...(messageId && { id: messageId as MerchantMessage['id'] }),
  }
}
