const SIDE = 24
/** Of a picture that fills its frame hardly anything is missing but round corners. */
const FILLED = 0.95

/** Whether a see-through picture, such as a logo, is drawn in dark or light colours; null for one that fills its frame. */
export function inkOf(picture: HTMLImageElement): 'dark' | 'light' | null {
  const context = new OffscreenCanvas(SIDE, SIDE).getContext('2d')
  if (!context) return null
  context.drawImage(picture, 0, 0, SIDE, SIDE)
  return inkOfPixels(context.getImageData(0, 0, SIDE, SIDE).data)
}

/** The same for red, green, blue and alpha of each pixel. */
export function inkOfPixels(pixels: Uint8ClampedArray): 'dark' | 'light' | null {
  let covered = 0
  let light = 0
  for (let at = 0; at < pixels.length; at += 4) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = pixels.subarray(at, at + 4)
    covered += alpha
    light += (alpha * (0.3 * red + 0.59 * green + 0.11 * blue)) / 255
  }
  if (covered === 0 || covered > (FILLED * 255 * pixels.length) / 4) return null
  return light < covered / 2 ? 'dark' : 'light'
}
