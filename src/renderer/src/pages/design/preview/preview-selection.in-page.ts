/**
 * Logs the ids of tapped sections to the console, the page's only channel to us. Taps keep their usual effect. The
 * assistant's taps are ignored, so that they don't deselect the merchant's section.
 */
export function logTappedSections(prefix: string): void {
  const page = window as { __tslSelect?: boolean }
  if (page.__tslSelect) return
  page.__tslSelect = true
  const report = ({ target, isTrusted }: Event) => {
    if (!isTrusted) return
    const section = target instanceof Element ? target.closest<HTMLElement>('[data-testid^="tsl-block-"]') : null
    const id = section?.dataset.testid?.slice('tsl-block-'.length).split('--')[0] ?? ''
    console.log(prefix + id)
  }
  document.addEventListener('click', report, true)
}
