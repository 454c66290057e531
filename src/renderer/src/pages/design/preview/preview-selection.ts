import type { GuestHandle } from '../../../phone/guest-view'

const MARK = 'tsl-select:'

/** Tells which section of the app the merchant taps; null for a tap beside them all. Gives back the way to stop. */
export function installPreviewSelection(view: GuestHandle, onSelect: (blockId: string | null) => void): () => void {
  const install = () => void view.run(reportTaps, MARK)
  install()
  return view.onEvent((event) => {
    // A new document starts without the script.
    if (event.type === 'loaded' || event.type === 'navigated') install()
    if (event.type === 'console' && event.text.startsWith(MARK)) onSelect(event.text.slice(MARK.length) || null)
  })
}

/** Runs in the guest's page, which has no way to us but its console. The tap still does what it always does there. */
function reportTaps(mark: string): void {
  const page = window as { __tslSelect?: boolean }
  if (page.__tslSelect) return
  page.__tslSelect = true
  const report = ({ target }: Event) => {
    const section = target instanceof Element ? target.closest<HTMLElement>('[data-testid^="tsl-block-"]') : null
    const id = section?.dataset.testid?.slice('tsl-block-'.length).split('--')[0] ?? ''
    console.log(mark + id)
  }
  document.addEventListener('click', report, true)
}
