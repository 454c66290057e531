import { previewAvailability, showInPreview } from '../../assistant/preview/preview-show'
import { handle } from '../../base/requests'
import { acceptUnvalidated, isTrue, parseStringOrEmpty } from '../arguments'

/** Creates the handlers that show banners and the splash screen again in the preview. Customers see them only once. */
export function createPreviewHandlers() {
  return [
    handle('stores:showInPreview', [parseStringOrEmpty, acceptUnvalidated], showInPreview),
    handle('stores:previewShowAvailability', [parseStringOrEmpty, isTrue], previewAvailability),
  ]
}
