/**
 * A control that can't be used while its change is saved loses the focus, and whoever works by keyboard would begin again
 * at the top of the page. This gives it back as soon as the control can be used, unless the merchant has gone on.
 */
export function keepFocusWhileSaving(): void {
  let left: HTMLElement | null = null
  const observer = new MutationObserver(() => {
    if (left && !left.matches(':disabled')) left.focus({ preventScroll: true })
  })
  const forget = () => {
    left = null
    observer.disconnect()
  }
  addEventListener('focusout', ({ target }) => {
    if (!(target instanceof HTMLElement) || !target.matches(':disabled')) return
    left = target
    observer.observe(target, { attributeFilter: ['disabled'] })
  })
  addEventListener('focusin', forget)
  addEventListener('pointerdown', forget)
}
