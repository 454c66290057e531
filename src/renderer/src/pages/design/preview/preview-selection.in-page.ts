/**
 * Reports each tap of the merchant through the console, the page's only channel to us. The tap still has its usual
 * effect. Taps of the assistant are ignored: they must not deselect the section that the merchant works on.
 */
export function reportTaps(mark: string): void {
  const page = window as { __tslSelect?: boolean }
  if (page.__tslSelect) return
  page.__tslSelect = true
  const report = ({ target, isTrusted }: Event) => {
    if (!isTrusted) return
    const section = target instanceof Element ? target.closest<HTMLElement>('[data-testid^="tsl-block-"]') : null
    const id = section?.dataset.testid?.slice('tsl-block-'.length).split('--')[0] ?? ''
    console.log(mark + id)
  }
  document.addEventListener('click', report, true)
}
