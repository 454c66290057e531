import type { GuestViewHandle } from '../../../phone/guest-view'
import { logTappedSections } from './preview-selection.in-page'

const PREFIX = 'tsl-select:'

/**
 * Calls `onSelect` with the id of each section that the merchant taps, and with null for taps outside of sections.
 * Returns an unsubscribe function.
 */
export function installPreviewSelection(view: GuestViewHandle, onSelect: (blockId: string | null) => void): () => void {
  const install = () => void view.run(logTappedSections, PREFIX)
  install()
  return view.onEvent((event) => {
    // Each new document starts without the script, so install it again.
    if (event.type === 'loaded' || event.type === 'navigated') install()
    if (event.type === 'console' && event.text.startsWith(PREFIX)) onSelect(event.text.slice(PREFIX.length) || null)
  })
}
