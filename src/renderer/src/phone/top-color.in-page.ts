/** The colour behind the status strip. Empty while the page is hidden, which has nothing at that place. */
export function colorAtTop(): string {
  const top = document.elementFromPoint(195, 4)
  if (!top) return ''
  for (let element: Element | null = top; element; element = element.parentElement) {
    const { backgroundColor } = getComputedStyle(element)
    if (backgroundColor && !['transparent', 'rgba(0, 0, 0, 0)'].includes(backgroundColor)) return backgroundColor
  }
  return getComputedStyle(document.body).backgroundColor || '#ffffff'
}
