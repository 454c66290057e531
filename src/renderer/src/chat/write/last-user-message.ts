import { t } from '#i18n/translate'
import type { AttachmentMeta } from '#shared/files'
import { splitReply } from '#shared/split-reply'
import type { TabId } from '#shared/tabs'
import { openTabFromOption } from '../show/reply-lines'
import { type ChatMessage, type ChatMessages, findTextItem, getAttachedFiles, getDisplayText } from '../talk/messages'

/**
 * Call when the merchant opens `tab` from the chat. If the assistant couldn't carry out the last request, because that
 * is only possible on `tab`, returns the request, to be repeated there. Null for questions, which were answered.
 * Requests for builds, updates and submissions are excluded, since they open their tab before they are sent, unless they
 * opened the wrong one.
 */
export function findLastUserMessageForTab(
  tab: TabId,
  messages: ChatMessages,
): { text: string; files: readonly AttachmentMeta[] } | null {
  const request = messages.findLast(({ role }) => role === 'user')
  if (!request) return null
  const textItem = findTextItem(request.items)
  const text = textItem ? getDisplayText(textItem) : ''
  const files = getAttachedFiles(request.items)
  // Most App details are entered in forms, so only requests with files are carried over to that tab.
  const wasMoved = request.items.some(({ kind }) => kind === 'notice')
  const isForTab =
    files.length > 0
      ? tab === 'simulator' || tab === 'appdetails'
      : (tab === 'simulator' || wasMoved) && isLastRequestReferredTo(tab, messages)
  const isQuestion = /[?？؟]\s*$/.test(text)
  const replies = messages.slice(messages.indexOf(request) + 1)
  if (!isForTab || isQuestion || replies.some(reportsChange)) return null
  return { text, files }
}

/**
 * Whether the assistant has referred the merchant's last message to `tab`. The reply then only suggests to open this tab
 * or others, while other replies also suggest what to do next.
 */
export function isLastRequestReferredTo(tab: TabId, messages: ChatMessages): boolean {
  const requestIndex = messages.findLastIndex(({ role }) => role === 'user')
  const replyItems = messages.slice(requestIndex + 1).flatMap(({ items }) => items)
  const lastText = replyItems.findLast((item) => item.kind === 'text')
  const suggestedTabs = splitReply(lastText?.text ?? '').options.map((option) => openTabFromOption(option, t))
  return suggestedTabs.includes(tab) && !suggestedTabs.includes(null)
}

/** Whether a reply reports a change. Part of the request is then done, and must not be sent again. */
const reportsChange = ({ items }: ChatMessage) =>
  items.some((item) => item.kind === 'text' && splitReply(item.text).updated !== null)
