/**
 * Keeps the words of a bar's buttons for as long as there is room for them beside the whole name of the store; from the
 * last button to the first the signs alone have to do. Gives back the way to stop.
 */
export function fitWords(bar: HTMLElement): () => void {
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
  // Another store has another name, in a part that stays as wide as it was.
  const words = new MutationObserver(fit)
  words.observe(bar, { subtree: true, childList: true, characterData: true })
  return () => {
    sizes.disconnect()
    words.disconnect()
  }
}

/** With the room around them: what reaches into that is no overflow yet, but cuts the name. */
function widthOfParts(bar: HTMLElement): number {
  const { paddingLeft, paddingRight, columnGap } = getComputedStyle(bar)
  const parts = [...bar.children].map((part) => part.getBoundingClientRect().width)
  const room = [paddingLeft, paddingRight, ...parts.slice(1).map(() => columnGap)]
  return [...parts, ...room.map((size) => Number.parseFloat(size) || 0)].reduce((sum, size) => sum + size, 0)
}
