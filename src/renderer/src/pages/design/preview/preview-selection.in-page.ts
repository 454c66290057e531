/** Logs the ids of tapped sections to the console, the page's only channel to us. Taps keep their usual effect. */
export function logTappedSections(prefix: string): true {
  const page = window as { __tslSelect?: boolean }
  if (page.__tslSelect) return true
  page.__tslSelect = true
  const report = ({ target }: Event) => {
    const section = target instanceof Element ? target.closest<HTMLElement>('[data-testid^="tsl-block-"]') : null
    const id = section?.dataset.testid?.slice('tsl-block-'.length).split('--')[0] ?? ''
    console.log(prefix + id)
  }
  document.addEventListener('click', report, true)
  return true
}
