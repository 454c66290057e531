import { recordOrEmpty } from '#shared/records'
import { failure, success } from '#shared/result'
import { currentBrandImages } from '../../assistant/design/brand-images'
import { describeError } from '../../base/describe-error'
import { handle } from '../../base/requests'
import * as attachments from '../../files/attachments'
import { previewImage } from '../../files/remote-images'
import { getAppDetails, removeAppImage, setAppImageFromFile, updateAppSettings } from '../../stores/app-details'
import { downloads, showDownload } from '../../stores/media-downloads'
import {
  copyLink,
  deleteMedia,
  downloadMedia,
  listMedia,
  thumbnail,
  updateMedia,
  uploadMedia,
} from '../../stores/media-library'
import { clearCatalogCache, getCatalogCache, setCatalogCacheLength } from '../../stores/product-cache'
import {
  acceptUnvalidated,
  parseOptionalNumber,
  parseOptionalString,
  parseString,
  parseStringOrEmpty,
  parseStringOrNull,
} from '../arguments'

const parseFileName = (name: unknown) => String(name ?? 'file')

/** Creates the handlers for attachments, the Media library, and the images and settings of the store's app. */
export function createFileHandlers() {
  return [
    handle('attachments:save', [parseFileName, parseOptionalString, acceptUnvalidated], async (name, mime, data) => {
      if (!((data as unknown) instanceof Uint8Array)) return failure('No file data')
      try {
        return success(await attachments.save({ name, mime, data }))
      } catch (error) {
        return failure(describeError(error))
      }
    }),
    handle('attachments:thumbnail', [parseString], attachments.thumbnail),
    handle('attachments:brand', [parseStringOrNull], (storeId) => (storeId ? currentBrandImages(storeId) : {})),
    handle('images:preview', [acceptUnvalidated, parseOptionalNumber], previewImage),

    handle('appDetails:get', [parseString], getAppDetails),
    handle('appDetails:setImage', [parseString, parseString, parseString], setAppImageFromFile),
    handle('appDetails:removeImage', [parseString, parseString], removeAppImage),
    handle('appDetails:update', [parseString, recordOrEmpty], updateAppSettings),

    handle('storeCache:get', [parseStringOrEmpty], getCatalogCache),
    handle(
      'storeCache:setLength',
      [parseStringOrEmpty, (ttl) => (ttl === 'max' ? ttl : Number(ttl))],
      setCatalogCacheLength,
    ),
    handle('storeCache:clear', [parseStringOrEmpty], clearCatalogCache),

    handle('media:list', [parseStringOrEmpty, recordOrEmpty], listMedia),
    handle('media:upload', [parseStringOrEmpty, parseStringOrEmpty, parseOptionalString], uploadMedia),
    handle('media:update', [parseStringOrEmpty, parseStringOrEmpty, recordOrEmpty], updateMedia),
    handle('media:remove', [parseStringOrEmpty, parseStringOrEmpty], deleteMedia),
    handle('media:download', [parseStringOrEmpty, parseStringOrEmpty], downloadMedia),
    handle('media:downloads', [], downloads),
    handle('media:showDownload', [parseStringOrEmpty], showDownload),
    handle('media:copyLink', [acceptUnvalidated], copyLink),
    handle('media:thumbnail', [parseStringOrEmpty, parseStringOrEmpty], thumbnail),
  ]
}
