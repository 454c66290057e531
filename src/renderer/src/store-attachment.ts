import { t } from '#i18n/translate'
import { type AttachmentMeta, MAX_FILE_BYTES } from '#shared/files'
import { failure, type Result } from '#shared/result'

/**
 * Sends a file from the merchant to the core, which returns its id. A file that is too large is rejected here, as
 * sending it would block all other requests of the window.
 */
export async function storeAttachment(file: File): Promise<Result<AttachmentMeta>> {
  const { name, size, type } = file
  if (size > MAX_FILE_BYTES) return failure(t('{name} is over 25 MB.', { name }))
  try {
    return await window.tessly.attachments.save(name, type || undefined, new Uint8Array(await file.arrayBuffer()))
  } catch {
    // A folder was dropped, or the file was moved in the meantime.
    return failure(t('{name} could not be added.', { name }))
  }
}
