import { recordOrEmpty } from '#shared/records'
import { failure, success } from '#shared/result'
import { currentBrandImages } from '../../assistant/design/brand-images'
import { describeError } from '../../base/describe-error'
import { handle } from '../../base/requests'
import { createAttachmentThumbnail, saveAttachment } from '../../files/attachments'
import { previewImage } from '../../files/remote-images'
import { getAppDetails, removeAppImage, setAppImageFromFile, updateAppSettings } from '../../stores/app-details'
import { listMediaDownloads, showDownload } from '../../stores/media-downloads'
import {
  copyLink,
  createMediaThumbnail,
  deleteMedia,
  downloadMedia,
  listMedia,
  updateMedia,
  uploadMedia,
} from '../../stores/media-library'
import { clearCatalogCache, getCatalogCache, setCatalogCacheLength } from '../../stores/product-cache'
import { optionalNumber, optionalText, text, textOrEmpty, textOrNull, unchecked } from '../arguments'

const fileName = (name: unknown) => String(name ?? 'file')

/** Creates the handlers for attachments, the Media library, and the images and settings of the store's app. */
export function fileHandlers() {
  return [
    handle('attachments:save', [fileName, optionalText, unchecked], async (name, mime, data) => {
      if (!((data as unknown) instanceof Uint8Array)) return failure('No file data')
      try {
        return success(await saveAttachment({ name, mime, data }))
      } catch (error) {
        return failure(describeError(error))
      }
    }),
    handle('attachments:thumbnail', [text], createAttachmentThumbnail),
    handle('attachments:brand', [textOrNull], (storeId) => (storeId ? currentBrandImages(storeId) : {})),
    handle('images:preview', [unchecked, optionalNumber], previewImage),

    handle('appDetails:get', [text], getAppDetails),
    handle('appDetails:setImage', [text, text, text], setAppImageFromFile),
    handle('appDetails:removeImage', [text, text], removeAppImage),
    handle('appDetails:update', [text, recordOrEmpty], updateAppSettings),

    handle('storeCache:get', [textOrEmpty], getCatalogCache),
    handle('storeCache:setLength', [textOrEmpty, (ttl) => (ttl === 'max' ? ttl : Number(ttl))], setCatalogCacheLength),
    handle('storeCache:clear', [textOrEmpty], clearCatalogCache),

    handle('media:list', [textOrEmpty, recordOrEmpty], listMedia),
    handle('media:upload', [textOrEmpty, textOrEmpty, optionalText], uploadMedia),
    handle('media:update', [textOrEmpty, textOrEmpty, recordOrEmpty], updateMedia),
    handle('media:remove', [textOrEmpty, textOrEmpty], deleteMedia),
    handle('media:download', [textOrEmpty, textOrEmpty], downloadMedia),
    handle('media:downloads', [], listMediaDownloads),
    handle('media:showDownload', [textOrEmpty], showDownload),
    handle('media:copyLink', [unchecked], copyLink),
    handle('media:thumbnail', [textOrEmpty, textOrEmpty], createMediaThumbnail),
  ]
}
