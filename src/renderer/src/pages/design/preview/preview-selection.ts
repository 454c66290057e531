import type { GuestHandle } from '../../../phone/guest-view'
import { reportTaps } from './preview-selection.in-page'

const MARK = 'tsl-select:'

/** Calls `onSelect` with each section that the merchant taps; null for a tap elsewhere. Returns a function to stop. */
export function installPreviewSelection(view: GuestHandle, onSelect: (blockId: string | null) => void): () => void {
  const install = () => void view.run(reportTaps, MARK)
  install()
  return view.onEvent((event) => {
    // A new document starts without the script.
    if (event.type === 'loaded' || event.type === 'navigated') install()
    if (event.type === 'console' && event.text.startsWith(MARK)) onSelect(event.text.slice(MARK.length) || null)
  })
}
