import type { AttachmentMeta } from '#shared/files'
import { splitReply } from '#shared/split-reply'
import type { TabId } from '#shared/tabs'
import { type ChatMessage, filesIn, type Messages, textIn, wordsOf } from '../talk/messages'

/**
 * What goes along to the tab that the assistant names in its reply: the wish that it could not carry out where it was
 * written. Builds, updates and sends are moved before they get that far. Questions were answered.
 */
export function wishFor(tab: TabId, messages: Messages): { text: string; files: readonly AttachmentMeta[] } | null {
  const asked = messages.findLast(({ role }) => role === 'user')
  if (!asked) return null
  const line = textIn(asked.items)
  const text = line ? wordsOf(line) : ''
  const files = filesIn(asked.items)
  // On App details the merchant types most things themselves: only pictures are handed over there.
  const isForTab = tab === 'simulator' || (tab === 'appdetails' && files.length > 0)
  const isQuestion = /[?？؟]\s*$/.test(text)
  return isForTab && !isQuestion && !messages.slice(messages.indexOf(asked) + 1).some(hasChange)
    ? { text, files }
    : null
}

/** Part of the wish is done then, and asking for all of it again would do that part twice. */
const hasChange = ({ items }: ChatMessage) =>
  items.some((item) => item.kind === 'text' && splitReply(item.text).updated !== null)
