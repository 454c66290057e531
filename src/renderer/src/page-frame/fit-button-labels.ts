/**
 * Hides the labels of a bar's buttons, beginning with the last one, until the full name of the store fits beside them.
 * Returns a function that stops this.
 */
export function fitButtonLabels(bar: HTMLElement): () => void {
  function fit() {
    const actions = [...bar.querySelectorAll('[data-bar-action]')]
    bar.toggleAttribute('data-measured', true)
    for (let wordless = 0; wordless <= actions.length; wordless++) {
      for (const [at, action] of actions.entries()) {
        action.toggleAttribute('data-wordless', at >= actions.length - wordless)
      }
      if (Math.round(widthOfParts(bar)) <= bar.clientWidth) break
    }
    bar.removeAttribute('data-measured')
  }
  const sizes = new ResizeObserver(fit)
  for (const part of [bar, ...bar.children]) sizes.observe(part)
  // The name of another store has another width, even if its element keeps its size.
  const words = new MutationObserver(fit)
  words.observe(bar, { subtree: true, childList: true, characterData: true })
  return () => {
    sizes.disconnect()
    words.disconnect()
  }
}

/** The width of the parts, with padding and gaps. If these are used up, nothing overflows yet, but the name is cut. */
function widthOfParts(bar: HTMLElement): number {
  const { paddingLeft, paddingRight, columnGap } = getComputedStyle(bar)
  const parts = [...bar.children].map((part) => part.getBoundingClientRect().width)
  const room = [paddingLeft, paddingRight, ...parts.slice(1).map(() => columnGap)]
  return [...parts, ...room.map((size) => Number.parseFloat(size) || 0)].reduce((sum, size) => sum + size, 0)
}
