import { type AttachmentMeta, MAX_FILE_BYTES } from '#shared/files'
import { failure, type Result } from '#shared/result'
import { t } from './i18n/translate'

/**
 * Hands a file of the merchant's to the core, which knows it by its id from then on. One that is too large stays here: on
 * its way it would hold up all that the window asks for.
 */
export async function keepFile(file: File): Promise<Result<AttachmentMeta>> {
  const { name, size, type } = file
  if (size > MAX_FILE_BYTES) return failure(t('{name} is over 25 MB.', { name }))
  try {
    return await window.tessly.attachments.save(name, type || undefined, new Uint8Array(await file.arrayBuffer()))
  } catch {
    // A folder was dropped, or the file was moved in the meantime.
    return failure(t('{name} could not be added.', { name }))
  }
}
