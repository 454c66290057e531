import { useSyncExternalStore } from 'react'
import { type AttachmentMeta, MAX_MESSAGE_FILES } from '#shared/files'
import { createListeners } from '../../listeners'

/** What the merchant is about to send in a chat. It waits there while another tab or store is open. */
export interface Draft {
  text: string
  files: readonly AttachmentMeta[]
  /** How many choices of files are being saved. */
  saving: number
  fileError: string | null
}

const EMPTY_DRAFT: Draft = { text: '', files: [], saving: 0, fileError: null }

const drafts = new Map<string, Draft>()
const listeners = createListeners()

function draftOf(key: string): Draft {
  return drafts.get(key) ?? EMPTY_DRAFT
}

export function changeDraft(key: string, change: (draft: Draft) => Partial<Draft>): void {
  const draft = draftOf(key)
  drafts.set(key, { ...draft, ...change(draft) })
  listeners.tell()
}

/** Adds files that are saved; what is over the limit stays out. */
export function attachToDraft(key: string, files: readonly AttachmentMeta[]): void {
  changeDraft(key, (draft) => ({ files: [...draft.files, ...files].slice(0, MAX_MESSAGE_FILES) }))
}

export function useDraft(key: string): Draft {
  return useSyncExternalStore(listeners.listen, () => draftOf(key))
}
