import { useLayoutEffect, useSyncExternalStore } from 'react'
import { t } from '#i18n/translate'
import { getChatKey } from '#shared/assistant'
import { type AttachmentMeta, MAX_MESSAGE_ATTACHMENTS } from '#shared/files'
import { createListenerRegistry } from '../../listeners'

/** An unsent message, which is kept while another tab or store is open. */
export interface MessageDraft {
  text: string
  files: readonly AttachmentMeta[]
  /** Number of save operations in progress. Each can save several files. */
  saving: number
  fileError: string | null
}

const EMPTY_DRAFT: MessageDraft = { text: '', files: [], saving: 0, fileError: null }

const drafts = new Map<string, MessageDraft>()
const listeners = createListenerRegistry()

function getDraft(key: string): MessageDraft {
  return drafts.get(key) ?? EMPTY_DRAFT
}

export function changeDraft(key: string, change: (draft: MessageDraft) => Partial<MessageDraft>): void {
  const draft = getDraft(key)
  drafts.set(key, { ...draft, ...change(draft) })
  listeners.notify()
}

export const hasReachedAttachmentLimit = (key: string): boolean => getDraft(key).files.length >= MAX_MESSAGE_ATTACHMENTS

/** Adds saved files to the draft, up to the maximum number. */
export function attachToDraft(key: string, newFiles: readonly AttachmentMeta[]): void {
  const files = [...getDraft(key).files, ...newFiles]
  changeDraft(key, () => ({ files: files.slice(0, MAX_MESSAGE_ATTACHMENTS) }))
  if (files.length > MAX_MESSAGE_ATTACHMENTS) showFileLimitError(key)
}

/** Shows that files over the limit were left out. */
export function showFileLimitError(key: string): void {
  const fileError = t('You can add up to {max} files per message. The rest weren’t added.', {
    max: MAX_MESSAGE_ATTACHMENTS,
  })
  changeDraft(key, () => ({ fileError }))
}

const NO_STORE_KEY = getChatKey(null)

/** Returns a chat's draft. A draft begun before the window had loaded a store moves into that store's chat. */
export function useMessageDraft(key: string): MessageDraft {
  const draft = useSyncExternalStore(listeners.subscribe, () => getDraft(key))
  const draftWithoutStore = useSyncExternalStore(listeners.subscribe, () => getDraft(NO_STORE_KEY))
  useLayoutEffect(() => {
    const { text, files, saving, fileError } = draftWithoutStore
    if (key === NO_STORE_KEY || saving > 0 || (text === '' && files.length === 0)) return
    drafts.delete(NO_STORE_KEY)
    // While a file was being saved, the merchant may have begun another draft in the store's chat.
    changeDraft(key, (storeDraft) => ({
      text: [text, storeDraft.text].filter(Boolean).join('\n'),
      fileError: fileError ?? storeDraft.fileError,
    }))
    attachToDraft(key, files)
  }, [key, draftWithoutStore])
  return draft
}
