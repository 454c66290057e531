export interface PageHealth {
  errorScreen: string | null
  /** How many pixels the page is wider than the phone. */
  overflowX: number
  /** Shortened URLs of up to five images that failed to load. */
  brokenImages: string[]
  backArrows: number
}

/**
 * Collects visible signs of a broken page, such as an error message. Runs inside the preview's page as source text, so
 * it can't use anything outside this function.
 */
export function collectPageHealth(): PageHealth {
  const errorPattern =
    /Something went wrong[\s\S]{0,120}|is not defined|Cannot read propert[\s\S]{0,80}|Unhandled (?:Runtime )?Error[\s\S]{0,80}|Unexpected text node[\s\S]{0,60}/
  // Icon characters that the store app uses for "back", and two plain arrows.
  const backGlyphs = ['\uf127', '\uf229', '\uf12b', '\uf22d', '\uf128', '\u2039', '\u2190']
  const isVisible = (element: Element) => {
    const { width, height } = element.getBoundingClientRect()
    const { visibility, display, opacity } = getComputedStyle(element)
    return width > 2 && height > 2 && visibility !== 'hidden' && display !== 'none' && opacity !== '0'
  }
  const isBackArrow = (element: Element) => {
    const { top, width, height } = element.getBoundingClientRect()
    if (top > 140 || width > 56 || height > 56 || !isVisible(element)) return false
    if (element.childElementCount === 0) return backGlyphs.includes(element.textContent.trim())
    return ['back', 'go back'].includes((element.getAttribute('aria-label') ?? '').toLowerCase())
  }
  const backArrows = [...document.querySelectorAll('div, button, a')].filter(isBackArrow)
  // `innerText` only contains visible text, so error messages inside scripts are ignored.
  const errorMatch = errorPattern.exec(document.body.innerText ?? '')
  const broken = [...document.images].filter((image) => image.complete && image.naturalWidth === 0 && isVisible(image))
  return {
    errorScreen: errorMatch?.[0].replace(/\s+/g, ' ').slice(0, 160) ?? null,
    overflowX: Math.max(0, document.documentElement.scrollWidth - innerWidth),
    brokenImages: broken.slice(0, 5).map((image) => (image.currentSrc || image.src).slice(0, 90)),
    // An icon inside a back button is not a second back button.
    backArrows: backArrows.filter((arrow) => !backArrows.some((other) => other !== arrow && other.contains(arrow)))
      .length,
  }
}
