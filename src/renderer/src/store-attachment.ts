import { t } from '#i18n/translate'
import { type AttachmentMeta, MAX_ATTACHMENT_BYTES } from '#shared/files'
import { failure, type Result } from '#shared/result'

/**
 * Sends a file from the merchant to the core, which returns its id. Files over 25 MB are rejected here, since sending
 * them would block all other requests.
 */
export async function uploadAttachment(file: File): Promise<Result<AttachmentMeta>> {
  const { name, size, type } = file
  if (size > MAX_ATTACHMENT_BYTES) return failure(t('{name} is over 25 MB.', { name }))
  try {
    return await window.tessly.attachments.save(name, type || undefined, new Uint8Array(await file.arrayBuffer()))
  } catch {
    // Reading fails if the merchant dropped a folder, or has moved the file.
    return failure(t('{name} couldn’t be added.', { name }))
  }
}
