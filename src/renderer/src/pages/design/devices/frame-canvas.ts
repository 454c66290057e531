import type { Size } from './device-turn'

/** Draws frames on a canvas, which is resized to fit them. Draws nothing after `close`. */
export function createFrameRenderer(canvas: HTMLCanvasElement, onSize: (size: Size) => void) {
  const context = canvas.getContext('2d', { alpha: false, desynchronized: true })
  let isOpen = true
  let hasPicture = false

  function resize({ width, height }: Size): void {
    if (hasPicture && canvas.width === width && canvas.height === height) return
    hasPicture = true
    canvas.width = width
    canvas.height = height
    onSize({ width, height })
  }

  function draw(picture: CanvasImageSource, size: Size): void {
    if (!isOpen) return
    resize(size)
    context?.drawImage(picture, 0, 0)
  }

  async function drawFrame(picture: VideoFrame, isInMemory: boolean): Promise<void> {
    const size = { width: picture.displayWidth, height: picture.displayHeight }
    const copy = isInMemory ? await copyPixels(picture, size) : null
    if (!copy) draw(picture, size)
    else if (isOpen) {
      resize(size)
      context?.putImageData(copy, 0, 0)
    }
    picture.close()
  }

  let pixels: ImageData | null = null
  /**
   * Returns the pixels of a frame that was decoded in software; null on failure. Drawing the frame directly would take
   * four times as long, and leak 300 MB of memory.
   */
  async function copyPixels(picture: VideoFrame, { width, height }: Size): Promise<ImageData | null> {
    const format = { format: 'RGBA' } as const
    if (pixels?.width !== width || pixels.height !== height) pixels = new ImageData(width, height)
    // Older browsers ignore `format` and would copy the frame in its own pixel format.
    if (picture.allocationSize(format) !== pixels.data.length) return null
    const copied = picture.copyTo(pixels.data, format)
    return copied.then(
      () => pixels,
      () => null,
    )
  }

  return {
    draw,
    drawFrame,
    close() {
      isOpen = false
    },
  }
}
