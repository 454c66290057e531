import { t } from '#i18n/translate'
import type { AttachmentMeta } from '#shared/files'
import { splitReply } from '#shared/split-reply'
import type { TabId } from '#shared/tabs'
import { openTabFromOption } from '../show/reply-lines'
import { type ChatMessage, type ChatMessages, findTextItem, getAttachedFiles, getDisplayText } from '../talk/messages'

/**
 * Call when the merchant opens `tab` from the chat. If the assistant couldn't carry out the last request, because that
 * is only possible on `tab`, returns the request, to be repeated there. Null for questions, which were answered.
 * Requests for builds, updates and submissions are excluded, since they open their tab before they are sent.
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
  const isForTab = tab === 'simulator' || (tab === 'appdetails' && files.length > 0)
  const isQuestion = /[?？؟]\s*$/.test(text)
  const replies = messages.slice(messages.indexOf(request) + 1)
  if (!isForTab || isQuestion || replies.some(reportsChange) || !refersTo(tab, replies)) return null
  return { text, files }
}

/** Whether the last reply only suggests to open tabs, including `tab`. Other replies also suggest what to do next. */
function refersTo(tab: TabId, replies: ChatMessages): boolean {
  const lastText = replies.flatMap(({ items }) => items).findLast((item) => item.kind === 'text')
  const suggestedTabs = splitReply(lastText?.text ?? '').options.map((option) => openTabFromOption(option, t))
  return suggestedTabs.includes(tab) && !suggestedTabs.includes(null)
}

/** Whether a reply reports a change. Part of the request is then done, and must not be sent again. */
const reportsChange = ({ items }: ChatMessage) =>
  items.some((item) => item.kind === 'text' && splitReply(item.text).updated !== null)
