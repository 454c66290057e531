import type { SDKUserMessage } from '@anthropic-ai/claude-agent-sdk'
import { removeLoneSurrogates } from '#shared/cut-text'
import { contentBlocks, type MessagePart } from '../../files/message-parts'
import { deviceView, tabNote, tabOf, tabPolicyNote, viewingNote } from '../gates/tab-policy'

/** What the merchant wrote, and where. */
export interface MerchantMessage {
  storeId: string | null
  text: string
  /** The merchant typed or tapped it. Other requests are the window's, and never count as the merchant's consent. */
  isOwn: boolean
  /** The English name of the window's language. */
  language: string
  attachmentIds: readonly string[]
  /** What the merchant is looking at, as sent by the window. */
  viewing: unknown
  /** The window's id for the message. */
  id?: SDKUserMessage['uuid']
}

/** The message that starts a run, with the context that stays the same for the whole run. */
export async function firstMessage(message: MerchantMessage, undoNote?: string): Promise<SDKUserMessage> {
  const { storeId, language } = message
  const text = paragraphs(
    storeId && `[The store open in the app has id ${storeId}.]`,
    language !== 'English' &&
      `[The app is set to ${language}: reply in ${language} unless the merchant writes in another language.]`,
    `[It is ${new Date()} where the merchant is. Their days and times are in that time zone.]`,
    undoNote && `[${undoNote}]`,
    wordsOf(message),
  )
  const blocks = await blocksOf(message)
  return inputMessage(message, blocks.length > 0 ? [{ type: 'text', text }, ...blocks] : text)
}

/** A message that joins the run while the agent is at work. */
export async function joiningMessage(message: MerchantMessage): Promise<SDKUserMessage> {
  return inputMessage(message, [{ type: 'text', text: wordsOf(message) }, ...(await blocksOf(message))])
}

/** Claude Code reads any file on this computer whose path follows an "@", even in text that the merchant quotes. */
const NAMES_FILE = /(?<!\w)@/

function inputMessage({ id }: MerchantMessage, content: string | MessagePart[]): SDKUserMessage {
  const message = { role: 'user', content } as SDKUserMessage['message']
  const texts = typeof content === 'string' ? [content] : content.map((part) => (part.type === 'text' ? part.text : ''))
  return {
    type: 'user',
    parent_tool_use_id: null,
    message,
    // Taken literally, without reading files. The agent then gets the list of its skills a step later, so it is only
    // set here.
    ...(texts.some((text) => NAMES_FILE.test(text)) && { client_composed: true }),
    ...(id && { uuid: id }),
  }
}

function wordsOf({ storeId, text, attachmentIds, viewing }: MerchantMessage): string {
  return paragraphs(
    storeId && viewingNote(viewing),
    tabNote(viewing),
    tabPolicyNote(tabOf(viewing)),
    text || (attachmentIds.length > 0 && '(The merchant sent attachments without a message.)'),
  )
}

async function blocksOf({ storeId, attachmentIds, viewing }: MerchantMessage): Promise<MessagePart[]> {
  const device = storeId ? deviceView(viewing) : null
  const attachments = await contentBlocks(attachmentIds)
  return device ? [...attachments, { type: 'text', text: device.label }, device.block as MessagePart] : attachments
}

/** Removes halves of emoji: titles come from the store, which may have cut them anywhere. */
function paragraphs(...parts: (string | false | null | undefined)[]): string {
  return removeLoneSurrogates(parts.filter(Boolean).join('\n\n'))
}
