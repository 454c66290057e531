/**
 * Hides the labels of a bar's buttons, last one first, until the store's full name fits next to them. Returns a
 * function that stops observing the bar.
 */
export function fitButtonLabels(bar: HTMLElement): () => void {
  function fit() {
    const actions = [...bar.querySelectorAll('[data-bar-action]')]
    // While this attribute is set, the stylesheet doesn't truncate the store's name.
    bar.toggleAttribute('data-measured', true)
    for (let hiddenCount = 0; hiddenCount <= actions.length; hiddenCount++) {
      for (const [index, action] of actions.entries()) {
        action.toggleAttribute('data-wordless', index >= actions.length - hiddenCount)
      }
      if (Math.round(measureNeededWidth(bar)) <= bar.clientWidth) break
    }
    bar.removeAttribute('data-measured')
  }
  const resizeObserver = new ResizeObserver(fit)
  for (const element of [bar, ...bar.children]) resizeObserver.observe(element)
  // Measure again when the store's name changes, even if its element keeps its size.
  const textObserver = new MutationObserver(fit)
  textObserver.observe(bar, { subtree: true, childList: true, characterData: true })
  return () => {
    resizeObserver.disconnect()
    textObserver.disconnect()
  }
}

/**
 * Returns the width that the bar needs for its children, padding and gaps. Checking for overflow is not enough, since
 * the store's name is truncated first.
 */
function measureNeededWidth(bar: HTMLElement): number {
  const { paddingLeft, paddingRight, columnGap } = getComputedStyle(bar)
  const toPixels = (length: string) => Number.parseFloat(length) || 0
  let width = toPixels(paddingLeft) + toPixels(paddingRight) + toPixels(columnGap) * (bar.children.length - 1)
  for (const child of bar.children) width += child.getBoundingClientRect().width
  return width
}
