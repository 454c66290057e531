/**
 * Reports every URL that a page tries to open in a new window, and prevents the window from opening. The source of this
 * function is injected into guest views and hidden pages, so it must be self-contained.
 */
export function interceptNewWindows(report: (url: string) => void): void {
  const reportUrl = (url: string) => {
    try {
      report(new URL(url, document.baseURI).href)
    } catch {
      // Ignore an invalid URL.
    }
  }
  window.open = (url = '') => {
    // Ignore a blank window: resolved against the page's base URL, an empty URL would report the page itself.
    if (url !== '') reportUrl(String(url))
    return null
  }
  const handleClick = (event: MouseEvent) => {
    const link = event
      .composedPath()
      .find((node) => node instanceof HTMLAnchorElement || node instanceof HTMLAreaElement)
    if (!link?.href || link.download || event.defaultPrevented || event.button > 1) return
    const targetsNewWindow = link.target === '_blank' || (link.target !== '' && !link.target.startsWith('_'))
    const isNewWindowClick = event.button === 1 || event.ctrlKey || event.metaKey || event.shiftKey
    if (!targetsNewWindow && !isNewWindowClick) return
    event.preventDefault()
    reportUrl(link.href)
  }
  addEventListener('click', handleClick)
  addEventListener('auxclick', handleClick)
}
