/**
 * Ref callback for a view's first element: scrolls the element's parent to the top, since the previous view may have
 * been scrolled down.
 */
export function scrollParentToTop(first: HTMLElement | null) {
  if (first?.parentElement) first.parentElement.scrollTop = 0
}
