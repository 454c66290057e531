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
      if (bar.scrollWidth <= bar.clientWidth) break
    }
    bar.removeAttribute('data-measured')
  }
  // Another store, another language, a button that comes or goes: each changes the size of a part.
  const observer = new ResizeObserver(fit)
  for (const part of [bar, ...bar.children]) observer.observe(part)
  return () => observer.disconnect()
}
