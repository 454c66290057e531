import { useState } from 'react'
import { t } from '#i18n/translate'
import { type AttachmentMeta, MAX_MESSAGE_ATTACHMENTS } from '#shared/files'
import { uploadAttachment } from '../../store-attachment'
import { P8_ONLY } from './file-picker'

interface DraftState {
  text: string
  files: readonly AttachmentMeta[]
  /** Number of calls to `saveFiles` in progress. */
  saving: number
  fileError: string | null
}

const EMPTY_DRAFT: DraftState = { text: '', files: [], saving: 0, fileError: null }

export type MessageDraft = ReturnType<typeof useMessageDraft>

/** The message that the merchant is writing, with its files. */
export function useMessageDraft() {
  const [draft, setDraft] = useState(EMPTY_DRAFT)

  const change = (getChanges: (draft: DraftState) => Partial<DraftState>) =>
    setDraft((current) => ({ ...current, ...getChanges(current) }))

  /** Adds saved files to the message, up to the maximum number. */
  const attach = (files: readonly AttachmentMeta[]) =>
    change((current) => ({ files: [...current.files, ...files].slice(0, MAX_MESSAGE_ATTACHMENTS) }))

  /** Saves the first files, up to the maximum number. Shows the last error next to the draft. */
  async function saveFiles(files: readonly File[], onSaved: (file: AttachmentMeta) => void): Promise<void> {
    change(({ saving }) => ({ fileError: null, saving: saving + 1 }))
    for (const file of files.slice(0, MAX_MESSAGE_ATTACHMENTS)) {
      const result = await uploadAttachment(file)
      if (result.ok) onSaved(result.value)
      else change(() => ({ fileError: result.error }))
    }
    change(({ saving }) => ({ saving: saving - 1 }))
  }

  return {
    ...draft,
    setText: (text: string) => change(() => ({ text })),
    attach,
    removeFile: (id: string) => change(({ files }) => ({ files: files.filter((file) => file.id !== id) })),
    /** Saves picked, dropped or pasted files and adds them to the message. */
    addFiles: (files: readonly File[]) => saveFiles(files, (file) => attach([file])),
    /** Saves files that the assistant requested, and returns them. Returns an empty array after an error. */
    async saveRequestedFiles(files: readonly File[], accept: string): Promise<AttachmentMeta[]> {
      if (accept === P8_ONLY && files.some(({ name }) => !name.toLowerCase().endsWith(P8_ONLY))) {
        change(() => ({ fileError: t('Choose your Apple key file. It ends in .p8 (AuthKey_….p8).') }))
        return []
      }
      const saved: AttachmentMeta[] = []
      await saveFiles(files, (file) => saved.push(file))
      return saved
    },
    /** Empties the draft after the message was sent. */
    clear: () => change(() => ({ text: '', files: [] })),
  }
}
