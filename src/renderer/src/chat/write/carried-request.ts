import type { AttachmentMeta } from '#shared/files'
import { splitReply } from '#shared/split-reply'
import type { TabId } from '#shared/tabs'
import { type ChatMessage, displayText, filesIn, type Messages, textIn } from '../talk/messages'

/**
 * The last request, when the assistant could not carry it out on the current tab and names another one: it is taken
 * along there. Null for questions, which were answered. Requests for builds, updates and submissions never get this
 * far, as they are moved to their tab beforehand.
 */
export function requestForTab(
  tab: TabId,
  messages: Messages,
): { text: string; files: readonly AttachmentMeta[] } | null {
  const request = messages.findLast(({ role }) => role === 'user')
  if (!request) return null
  const line = textIn(request.items)
  const text = line ? displayText(line) : ''
  const files = filesIn(request.items)
  // On App details the merchant types most things into forms, so only requests with files are taken there.
  const isForTab = tab === 'simulator' || (tab === 'appdetails' && files.length > 0)
  const isQuestion = /[?？؟]\s*$/.test(text)
  return isForTab && !isQuestion && !messages.slice(messages.indexOf(request) + 1).some(hasChange)
    ? { text, files }
    : null
}

/** Whether a part of the request is already done: sending all of it again would do that part twice. */
const hasChange = ({ items }: ChatMessage) =>
  items.some((item) => item.kind === 'text' && splitReply(item.text).updated !== null)
