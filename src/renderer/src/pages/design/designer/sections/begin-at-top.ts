/** The `ref` of a page's first element: the page begins at its top, however far the one before it was scrolled. */
export function beginAtTop(first: HTMLElement | null) {
  if (first?.parentElement) first.parentElement.scrollTop = 0
}
