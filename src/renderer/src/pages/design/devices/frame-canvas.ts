import type { Size } from './device-turn'

/** Draws frames on a canvas, which is resized to fit them. Draws nothing after `close`. */
export function createFrameRenderer(canvas: HTMLCanvasElement, onSize: (size: Size) => void) {
  const context = canvas.getContext('2d', { alpha: false, desynchronized: true })
  let isOpen = true
  let hasFrame = false
  /** The pixels of the last copied frame, reused for frames of the same size. */
  let pixels: ImageData | null = null

  function resize({ width, height }: Size): void {
    if (hasFrame && canvas.width === width && canvas.height === height) return
    hasFrame = true
    canvas.width = width
    canvas.height = height
    onSize({ width, height })
  }

  function draw(image: CanvasImageSource, size: Size): void {
    if (!isOpen) return
    resize(size)
    context?.drawImage(image, 0, 0)
  }

  function drawPixels(image: ImageData): void {
    if (!isOpen) return
    resize(image)
    context?.putImageData(image, 0, 0)
  }

  async function drawFrame(frame: VideoFrame, isInMemory: boolean): Promise<void> {
    const size = { width: frame.displayWidth, height: frame.displayHeight }
    const copiedPixels = isInMemory ? await copyPixels(frame, size) : null
    if (copiedPixels) drawPixels(copiedPixels)
    else draw(frame, size)
    frame.close()
  }

  /**
   * Returns the pixels of a frame that was decoded in software; null on failure. Drawing the frame directly would take
   * four times as long, and leak 300 MB of memory.
   */
  async function copyPixels(frame: VideoFrame, { width, height }: Size): Promise<ImageData | null> {
    const format = { format: 'RGBA' } as const
    if (pixels?.width !== width || pixels.height !== height) pixels = new ImageData(width, height)
    // Older browsers ignore `format` and would copy the frame in its own pixel format.
    if (frame.allocationSize(format) !== pixels.data.length) return null
    try {
      await frame.copyTo(pixels.data, format)
      return pixels
    } catch {
      return null
    }
  }

  return {
    draw,
    drawFrame,
    close() {
      isOpen = false
    },
  }
}
