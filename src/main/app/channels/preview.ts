import { previewAvailability, showInPreview } from '../../assistant/preview/preview-show'
import { handle } from '../../base/requests'
import { isTrue, textOrEmpty, unchecked } from '../arguments'

/** Creates the handlers that show banners and the splash screen again in the preview. Customers see them only once. */
export function previewHandlers() {
  return [
    handle('stores:showInPreview', [textOrEmpty, unchecked], showInPreview),
    handle('stores:previewShowAvailability', [textOrEmpty, isTrue], previewAvailability),
  ]
}
