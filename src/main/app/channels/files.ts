import { failure, success } from '../../../shared/result'
import { handle } from '../../base/requests'
import { save, thumbnail } from '../../files/attachments'
import { previewImage } from '../../files/remote-images'
import { getAppDetails, removeAppImage, setAppImageFromFile, updateAppSettings } from '../../stores/app-details'
import { currentBrandImages } from '../../stores/brand-images'
import {
  copyLink,
  deleteMedia,
  downloadMedia,
  downloads,
  listMedia,
  thumbnail as mediaThumbnail,
  showDownload,
  updateMedia,
  uploadMedia,
} from '../../stores/media-library'
import { clearCatalogCache, getCatalogCache, setCatalogCacheLength } from '../../stores/product-cache'
import { optionalNumber, optionalText, patch, text, textOrEmpty } from '../arguments'

/** Files that the merchant hands over, and the pictures and settings of their app. */
export function registerFiles(): void {
  handle('attachments', 'save', async (name, mime, data) => {
    if (!(data instanceof Uint8Array)) return failure('No file data')
    try {
      return success(await save({ name: String(name ?? 'file'), mime: optionalText(mime), data }))
    } catch (error) {
      return failure((error as Error).message)
    }
  })
  handle('attachments', 'thumbnail', (id) => thumbnail(text(id)))
  handle('attachments', 'brand', (storeId) =>
    typeof storeId === 'string' && storeId ? currentBrandImages(storeId) : {},
  )
  handle('images', 'preview', (url, maxEdge) => previewImage(url, optionalNumber(maxEdge)))

  handle('appDetails', 'get', (storeId) => getAppDetails(text(storeId)))
  handle('appDetails', 'setImage', (storeId, assetType, attachmentId) =>
    setAppImageFromFile(text(storeId), text(assetType), text(attachmentId)),
  )
  handle('appDetails', 'removeImage', (storeId, assetType) => removeAppImage(text(storeId), text(assetType)))
  handle('appDetails', 'update', (storeId, change) => updateAppSettings(text(storeId), patch(change)))

  handle('storeCache', 'get', (storeId) => getCatalogCache(textOrEmpty(storeId)))
  handle('storeCache', 'setLength', (storeId, ttl) =>
    setCatalogCacheLength(textOrEmpty(storeId), ttl === 'max' ? 'max' : Number(ttl)),
  )
  handle('storeCache', 'clear', (storeId) => clearCatalogCache(textOrEmpty(storeId)))

  handle('media', 'list', (storeId, filter) => listMedia(textOrEmpty(storeId), patch(filter)))
  handle('media', 'upload', (storeId, attachmentId, name) =>
    uploadMedia(textOrEmpty(storeId), textOrEmpty(attachmentId), optionalText(name)),
  )
  handle('media', 'update', (storeId, mediaId, change) =>
    updateMedia(textOrEmpty(storeId), textOrEmpty(mediaId), patch(change)),
  )
  handle('media', 'remove', (storeId, mediaId) => deleteMedia(textOrEmpty(storeId), textOrEmpty(mediaId)))
  handle('media', 'download', (storeId, mediaId) => downloadMedia(textOrEmpty(storeId), textOrEmpty(mediaId)))
  handle('media', 'downloads', downloads)
  handle('media', 'showDownload', (id) => showDownload(textOrEmpty(id)))
  handle('media', 'copyLink', copyLink)
  handle('media', 'thumbnail', (storeId, mediaId) => mediaThumbnail(textOrEmpty(storeId), textOrEmpty(mediaId)))
}
