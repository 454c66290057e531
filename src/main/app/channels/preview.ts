import { previewAvailability, showInPreview } from '../../assistant/preview/preview-show'
import { handle } from '../../base/requests'
import { isOn, text, untested } from '../arguments'

/** Showing again, on the phone, what shoppers see only once. */
export function previewRequests() {
  return [
    handle('stores:showInPreview', [text, untested], showInPreview),
    handle('stores:previewShowAvailability', [text, isOn], previewAvailability),
  ]
}
