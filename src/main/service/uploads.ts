import { isNonEmptyString, isRecord, recordOrEmpty, tryParseJson } from '#shared/records'
import { ApiError } from './api-error'
import { request, toTrimmedText } from './client'

/** Uploads an image to the store's media, and returns its public URL. */
export async function uploadStoreImage(
  storeId: string,
  bytes: Uint8Array,
  mime: string,
  { signal }: { signal?: AbortSignal } = {},
): Promise<string> {
  const headers = { 'Content-Type': mime, 'X-Store-Id': storeId }
  const response = await request('/uploads/banner', { method: 'POST', body: bytes, headers, signal })
  const { status } = response
  const data = tryParseJson(await response.text())
  const fields = recordOrEmpty(data)
  const message = toTrimmedText(fields.message)
  if (status === 413) {
    throw new ApiError(message || 'That image is too large to upload.', { status, code: 'TOO_LARGE', data })
  }
  const url = isRecord(fields.data) ? fields.data.publicUrl : undefined
  if (response.ok && isNonEmptyString(url)) return url
  throw new ApiError(message || toTrimmedText(fields.error) || `Upload failed (${status})`, { status, data })
}

/** Uploads a short MP4 video to the same endpoint as images, and returns its public URL. */
export function uploadStoreVideo(
  storeId: string,
  bytes: Uint8Array,
  options?: { signal?: AbortSignal },
): Promise<string> {
  return uploadStoreImage(storeId, bytes, 'video/mp4', options)
}
