const SAMPLE_SIZE_PX = 24
/** An image that covers more than this share of its square counts as opaque, since its corners may be rounded. */
const OPAQUE_SHARE = 0.95

/** Returns whether a transparent image, such as a logo, has dark or light colours; null for an opaque image. */
export function getImageBrightness(picture: HTMLImageElement): 'dark' | 'light' | null {
  const context = new OffscreenCanvas(SAMPLE_SIZE_PX, SAMPLE_SIZE_PX).getContext('2d')
  if (!context) return null
  context.drawImage(picture, 0, 0, SAMPLE_SIZE_PX, SAMPLE_SIZE_PX)
  return getPixelBrightness(context.getImageData(0, 0, SAMPLE_SIZE_PX, SAMPLE_SIZE_PX).data)
}

/** Like `getImageBrightness`, for RGBA pixel data. */
export function getPixelBrightness(pixels: Uint8ClampedArray): 'dark' | 'light' | null {
  const pixelCount = pixels.length / 4
  let totalAlpha = 0
  let totalLight = 0
  for (let offset = 0; offset < pixels.length; offset += 4) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = pixels.subarray(offset, offset + 4)
    const brightness = (0.3 * red + 0.59 * green + 0.11 * blue) / 255
    totalAlpha += alpha
    totalLight += alpha * brightness
  }
  const isInvisible = totalAlpha === 0
  const isOpaque = totalAlpha / 255 / pixelCount > OPAQUE_SHARE
  if (isInvisible || isOpaque) return null
  const averageBrightness = totalLight / totalAlpha
  return averageBrightness < 0.5 ? 'dark' : 'light'
}
