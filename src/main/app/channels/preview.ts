import { previewAvailability, showInPreview } from '../../assistant/preview/preview-show'
import { handle } from '../../base/requests'
import { isTrue, textOrEmpty, unchecked } from '../arguments'

/** Creates the handlers for showing banners and the splash screen in the preview again. Customers see them once. */
export function previewHandlers() {
  return [
    handle('stores:showInPreview', [textOrEmpty, unchecked], showInPreview),
    handle('stores:previewShowAvailability', [textOrEmpty, isTrue], previewAvailability),
  ]
}
