import type { SDKUserMessage } from '@anthropic-ai/claude-agent-sdk'
import { removeLoneSurrogates } from '#shared/truncate-text'
import { type AgentMessagePart, contentBlocks } from '../../files/message-parts'
import { deviceView, tabNote, tabOf, tabPolicyNote, viewingNote } from '../gates/tab-policy'

/** A chat message, with the context in which the merchant sent it. */
export interface MerchantMessage {
  storeId: string | null
  text: string
  /** Whether the merchant typed or tapped the message. Requests sent by the window itself never count as consent. */
  isFromMerchant: boolean
  /** The window's language, in English, such as "German". */
  language: string
  attachmentIds: readonly string[]
  /** The tab, page and section in view, as sent by the window. Not validated yet. */
  viewing: unknown
  /** The id that the window has assigned. Claude Code echoes it when the agent reads the message. */
  id?: SDKUserMessage['uuid']
}

/** Builds the message that starts a run, with context for the whole run: the store and the language. */
export async function createFirstMessage(message: MerchantMessage, undoNote?: string): Promise<SDKUserMessage> {
  const { storeId, language } = message
  const text = joinParagraphs(
    storeId && `[The store open in the app has id ${storeId}.]`,
    language !== 'English' &&
      `[The app is set to ${language}: reply in ${language} unless the merchant writes in another language.]`,
    undoNote && `[${undoNote}]`,
    createText(message),
  )
  const blocks = await loadContentBlocks(message)
  return toInputMessage(message, blocks.length > 0 ? [{ type: 'text', text }, ...blocks] : text)
}

/** Builds a message for an agent that is already running. */
export async function createFollowUpMessage(message: MerchantMessage): Promise<SDKUserMessage> {
  return toInputMessage(message, [{ type: 'text', text: createText(message) }, ...(await loadContentBlocks(message))])
}

/**
 * Matches an "@" that may start a file path, as in "@notes.txt": Claude Code would read that file from this computer,
 * even if the merchant only quotes the text.
 */
const FILE_REFERENCE = /(?<!\w)@/

function toInputMessage({ id }: MerchantMessage, content: string | AgentMessagePart[]): SDKUserMessage {
  const message = { role: 'user', content } as SDKUserMessage['message']
  const texts = typeof content === 'string' ? [content] : content.map((part) => (part.type === 'text' ? part.text : ''))
  return {
    type: 'user',
    parent_tool_use_id: null,
    message,
    // Prevents Claude Code from reading files whose path follows an "@". Only set if needed, because this flag delays
    // the agent's list of skills by one step.
    ...(texts.some((text) => FILE_REFERENCE.test(text)) && { client_composed: true }),
    ...(id && { uuid: id }),
  }
}

function createText({ storeId, text, attachmentIds, viewing }: MerchantMessage): string {
  return joinParagraphs(
    storeId && viewingNote(viewing),
    tabNote(viewing),
    tabPolicyNote(tabOf(viewing)),
    text || (attachmentIds.length > 0 && '(The merchant sent attachments without a message.)'),
  )
}

async function loadContentBlocks({ storeId, attachmentIds, viewing }: MerchantMessage): Promise<AgentMessagePart[]> {
  const device = storeId ? deviceView(viewing) : null
  const attachments = await contentBlocks(attachmentIds)
  return device ? [...attachments, { type: 'text', text: device.label }, device.block as AgentMessagePart] : attachments
}

/**
 * Joins the parts with blank lines. Removes lone surrogates: titles from the store may be cut in the middle of emoji.
 */
function joinParagraphs(...parts: (string | false | null | undefined)[]): string {
  return removeLoneSurrogates(parts.filter(Boolean).join('\n\n'))
}
