/**
 * Tells of each tap of the merchant by the console, the page's one way to us. The tap still does what it always does there.
 * The assistant taps too, and must not take the section away that the merchant works on.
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
