import { DesignError } from '#shared/design-error'
import type { Result } from '#shared/result'
import * as attachments from '../files/attachments'
import { prepareImage } from '../files/image-uploads'
import { toResult } from '../service/to-result'
import { uploadStoreImage, uploadStoreVideo } from '../service/uploads'
import { myStores, resolveEditableStore } from './access'

/** Maximum size of a store's video banner. */
export const MAX_VIDEO_BYTES = 3_500_000

/** Uploads an attached image for use in the store's design. */
export function uploadImage(
  storeId: string,
  attachmentId: string,
): Promise<Result<{ url: string; width: number; height: number }>> {
  return toResult(async () => {
    await resolveEditableStore(storeId, myStores)
    const { data, mime, width, height } = await prepareImage(attachmentId)
    return { url: await uploadStoreImage(storeId, data, mime), width, height }
  })
}

/** Uploads an attached MP4 video for use in the store's design. */
export function uploadVideo(storeId: string, attachmentId: string): Promise<Result<{ url: string; bytes: number }>> {
  return toResult(async () => {
    await resolveEditableStore(storeId, myStores)
    const file = attachments.get(attachmentId)
    if (!file) throw new DesignError('That file is no longer available; choose it again.')
    if (file.mime !== 'video/mp4') throw new DesignError('Choose an MP4 video (a short, muted clip works best).')
    const data = attachments.bytes(attachmentId)
    if (data.length > MAX_VIDEO_BYTES) {
      const size = (data.length / 1_000_000).toFixed(1)
      throw new DesignError(
        `That video is ${size} MB; the limit is 3.5 MB. Trim it or lower its quality, or ask the assistant to make a video banner from your product photos.`,
      )
    }
    return { url: await uploadStoreVideo(storeId, data), bytes: data.length }
  })
}
