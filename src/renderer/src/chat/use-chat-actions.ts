import type { RefObject } from 'react'
import { t, type UiText } from '#i18n/translate'
import { getChatKey } from '#shared/assistant'
import type { AttachmentMeta } from '#shared/files'
import type { TabId } from '#shared/tabs'
import { pickFiles } from '#window/controls'
import { sendWindowEvent } from '../window-events'
import { showChatOnNextPage } from './chat-open'
import { openTabFromOption } from './show/reply-lines'
import { useChat } from './talk/chat-context'
import { type ChatMessage, type ChatMessages, findTextItem, getAttachedFiles } from './talk/messages'
import { currentTab } from './talk/open-tab'
import { attachToDraft, changeDraft, prefillDraft } from './write/drafts'
import { findLastUserMessageForTab } from './write/last-user-message'
import { saveRequestedFiles } from './write/uploads'

/**
 * Handlers to send messages, retry, pick suggested replies and upload requested files. Sending returns the focus to the
 * text field.
 */
export function useChatActions(storeId: string | null, messages: ChatMessages, input: RefObject<HTMLElement | null>) {
  const chat = useChat()
  const chatKey = getChatKey(storeId)

  /** Sends a message in this store's chat. Returns false if nothing was sent. */
  function send(text: UiText, files: readonly AttachmentMeta[] = [], displayText?: UiText): boolean {
    const isSent = chat.send(storeId, text, files, displayText)
    // Move the focus, since the pressed button disappears when the message is sent.
    input.current?.focus()
    return isSent
  }

  /** Sends the message again. */
  function retry({ items }: ChatMessage) {
    const files = getAttachedFiles(items)
    const textItem = findTextItem(items)
    const displayText = textItem?.wording ?? textItem?.text ?? ''
    // Only requests written by the application have a `request`. Otherwise, the shown text is what the merchant wrote.
    if (!textItem?.request) {
      send(displayText, files)
      return
    }
    // Return to the request's tab: the merchant may have left it to sign in to Claude Code in the settings.
    if (textItem.tab && textItem.tab !== currentTab()) {
      showChatOnNextPage()
      sendWindowEvent('tsl-open-tab', textItem.tab)
    }
    send(textItem.request, files, displayText)
  }

  /** Handles a suggested reply, which either opens a tab or is sent. */
  function pick(option: string) {
    const tab = openTabFromOption(option, t)
    if (tab) openTab(tab)
    else send(option)
  }

  /**
   * Opens a tab. If the last request can only be carried out on that tab, prefills the text field with the request, for
   * the merchant to send.
   */
  function openTab(tab: TabId) {
    const request = tab === currentTab() ? null : findLastUserMessageForTab(tab, messages)
    if (request) {
      prefillDraft(chatKey, request)
      showChatOnNextPage()
    }
    sendWindowEvent('tsl-open-tab', tab)
  }

  /** Opens the file picker for files that the assistant requested, and sends the chosen files. */
  async function sendAsked(label: string, accept: string) {
    const files = await saveRequestedFiles(chatKey, await pickFiles(accept), accept)
    const text = t('Here is my {what}', { what: withinSentence(label) })
    // Pass `text` as the `displayText` too, so that the message doesn't count as the merchant's own words: `text`
    // quotes the assistant.
    if (files.length === 0 || send(text, files, text)) return
    // Not sent, because a reply for another store began meanwhile. Keep the files in the draft.
    attachToDraft(chatKey, files)
    changeDraft(chatKey, (draft) => ({ text: draft.text || text }))
  }

  return { send, retry, pick, sendAsked }
}

/** Turns "Your logo" into "logo", for the sentence "Here is my logo". */
function withinSentence(label: string): string {
  const { lang } = document.documentElement
  // German nouns always begin with a capital letter.
  const text = lang === 'de' ? label : label.toLocaleLowerCase(lang || undefined)
  return text.replace(/^your /i, '')
}
