import { t } from '#i18n/translate'
import { type AttachmentMeta, MAX_MESSAGE_ATTACHMENTS } from '#shared/files'
import { uploadAttachment } from '../../store-attachment'
import { attachToDraft, changeDraft, hasReachedAttachmentLimit, showFileLimitError } from './drafts'
import { P8_ONLY } from './file-picker'

/** Saves picked, dropped or pasted files and adds them to the chat's draft. */
export async function addFiles(chatKey: string, files: readonly File[]): Promise<void> {
  await trackSaving(chatKey, async () => {
    for (const file of files) {
      if (hasReachedAttachmentLimit(chatKey)) return showFileLimitError(chatKey)
      const saved = await saveFile(chatKey, file)
      if (saved) attachToDraft(chatKey, [saved])
    }
  })
}

/**
 * Saves files that the assistant requested. Returns an empty array if there is nothing to send, for example after an
 * error.
 */
export async function saveRequestedFiles(
  chatKey: string,
  files: readonly File[],
  accept: string,
): Promise<AttachmentMeta[]> {
  if (accept === P8_ONLY && files.some(({ name }) => !name.toLowerCase().endsWith(P8_ONLY))) {
    const fileError = t('Choose your Apple key file. It ends in .p8 (AuthKey_….p8).')
    changeDraft(chatKey, () => ({ fileError }))
    return []
  }
  const saved: AttachmentMeta[] = []
  await trackSaving(chatKey, async () => {
    for (const file of files.slice(0, MAX_MESSAGE_ATTACHMENTS)) {
      const attachment = await saveFile(chatKey, file)
      if (attachment) saved.push(attachment)
    }
    if (files.length > MAX_MESSAGE_ATTACHMENTS) showFileLimitError(chatKey)
  })
  return saved
}

async function trackSaving(chatKey: string, save: () => Promise<void>): Promise<void> {
  changeDraft(chatKey, (draft) => ({ fileError: null, saving: draft.saving + 1 }))
  try {
    await save()
  } finally {
    changeDraft(chatKey, (draft) => ({ saving: draft.saving - 1 }))
  }
}

/** Returns null if the file can't be saved, and shows the error next to the draft. */
async function saveFile(chatKey: string, file: File): Promise<AttachmentMeta | null> {
  const result = await uploadAttachment(file)
  if (result.ok) return result.value
  changeDraft(chatKey, () => ({ fileError: result.error }))
  return null
}
