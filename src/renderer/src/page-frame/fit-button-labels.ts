/**
 * Hides the labels of a bar's buttons, last one first, until the store's full name fits next to them. Returns a
 * function that stops observing the bar.
 */
export function fitButtonLabels(bar: HTMLElement): () => void {
  function fit() {
    const actions = [...bar.querySelectorAll('[data-bar-action]')]
    bar.toggleAttribute('data-measured', true)
    for (let wordless = 0; wordless <= actions.length; wordless++) {
      for (const [at, action] of actions.entries()) {
        action.toggleAttribute('data-wordless', at >= actions.length - wordless)
      }
      if (Math.round(measureNeededWidth(bar)) <= bar.clientWidth) break
    }
    bar.removeAttribute('data-measured')
  }
  const sizes = new ResizeObserver(fit)
  for (const part of [bar, ...bar.children]) sizes.observe(part)
  // Measure again when the store's name changes, even if its element keeps its size.
  const words = new MutationObserver(fit)
  words.observe(bar, { subtree: true, childList: true, characterData: true })
  return () => {
    sizes.disconnect()
    words.disconnect()
  }
}

/**
 * Returns the width that the bar needs for its children, padding and gaps. Checking for overflow is not enough, since
 * the store's name is truncated first.
 */
function measureNeededWidth(bar: HTMLElement): number {
  const { paddingLeft, paddingRight, columnGap } = getComputedStyle(bar)
  const parts = [...bar.children].map((part) => part.getBoundingClientRect().width)
  const room = [paddingLeft, paddingRight, ...parts.slice(1).map(() => columnGap)]
  return [...parts, ...room.map((size) => Number.parseFloat(size) || 0)].reduce((sum, size) => sum + size, 0)
}
