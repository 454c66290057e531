/** Tells of each tap by the console, the page's one way to us. The tap still does what it always does there. */
export function reportTaps(mark: string): void {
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
