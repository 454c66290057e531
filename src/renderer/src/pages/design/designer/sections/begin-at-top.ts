/** The `ref` of a page's first element. It scrolls the page to the top, however far the previous one was scrolled. */
export function beginAtTop(first: HTMLElement | null) {
  if (first?.parentElement) first.parentElement.scrollTop = 0
}
