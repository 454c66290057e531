import type { DevicePlatform, DeviceVideoFrame } from '#shared/devices'
import type { Size } from './device-turn'
import { createFrameRenderer } from './frame-canvas'
import { H264Player } from './h264-player'

interface DeviceFramesOptions {
  /** Called with the size of the first frame, and whenever the frame size changes. */
  onSize: (size: Size) => void
  /** Called when the device has sent nothing for more than 20 seconds. */
  onLost: () => void
}

const SILENCE_CHECK_MS = 4_000
const MAX_SILENT_CHECKS = 5
const STREAM_RESTART_MS = 2_000
const SCREENSHOT_PAUSE_MS = 60
const SCREENSHOT_RETRY_MS = 1_000

/**
 * Continuously draws the screen of a device on the canvas. The device sends a video stream or single images; if the
 * browser can't decode the video, this polls for screenshots. Returns a function that stops drawing.
 */
export function streamDeviceScreen(
  canvas: HTMLCanvasElement,
  target: DevicePlatform,
  id: string,
  { onSize, onLost }: DeviceFramesOptions,
): () => void {
  const { emulator } = window.tessly
  const renderer = createFrameRenderer(canvas, onSize)
  const watchdog = startWatchdog(onLost)
  const stream = createDeviceStream(target, id)
  let isLive = true
  let player: H264Player | null = null
  let lastDraw = Promise.resolve()

  function createPlayer(): H264Player {
    return new H264Player({
      wholeFrames: target === 'ios',
      onFrame(frame, isInMemory) {
        lastDraw = lastDraw.then(() => renderer.drawFrame(frame, isInMemory))
      },
      // A new stream begins with a keyframe. The next keyframe of the current stream may be far off.
      onError: stream.restart,
      onUnsupported: () => void pollScreenshots(),
    })
  }

  const decodeFrame = createFrameDecoder((bitmap) => {
    watchdog.reset()
    renderer.draw(bitmap, bitmap)
  })

  /**
   * Polls for screenshots when the browser can't decode the video stream. The stream stays open, because the core only
   * reports design changes to devices with an open stream.
   */
  async function pollScreenshots(): Promise<void> {
    while (isLive) {
      const result = await emulator.frame(target, id)
      if (!isLive) return
      const image = result.ok && (await decodeImage(result.value.image))
      if (image) renderer.draw(image, { width: image.naturalWidth, height: image.naturalHeight })
      await new Promise((resolve) => setTimeout(resolve, result.ok ? SCREENSHOT_PAUSE_MS : SCREENSHOT_RETRY_MS))
    }
  }

  const unsubscribe = emulator.onFrame((frame) => {
    if (frame.id !== id) return
    if (frame.mime !== 'video/h264') return decodeFrame(frame)
    watchdog.reset()
    if (!H264Player.supported) return
    player ??= createPlayer()
    player.push(frame.data)
  })
  stream.start()
  if (!H264Player.supported) void pollScreenshots()

  return () => {
    isLive = false
    renderer.close()
    unsubscribe()
    player?.close()
    watchdog.stop()
    stream.stop()
  }
}

/** Calls `onLost` if `reset` isn't called for more than 20 seconds. */
function startWatchdog(onLost: () => void) {
  // Counts checks instead of seconds, as the clock may advance while the computer sleeps.
  let silentChecks = 0
  const timer = setInterval(() => {
    silentChecks += 1
    if (silentChecks > MAX_SILENT_CHECKS) onLost()
  }, SILENCE_CHECK_MS)
  return {
    reset() {
      silentChecks = 0
    },
    stop: () => clearInterval(timer),
  }
}

/** Starts and stops the device's stream. `restart` waits until two seconds after the last start. */
function createDeviceStream(target: DevicePlatform, id: string) {
  const { emulator } = window.tessly
  let startedAt = 0
  let restartTimer: ReturnType<typeof setTimeout> | undefined

  function start(): void {
    restartTimer = undefined
    startedAt = performance.now()
    void emulator.watch(target, id)
  }
  return {
    start,
    restart() {
      restartTimer ??= setTimeout(start, Math.max(0, startedAt + STREAM_RESTART_MS - performance.now()))
    },
    stop() {
      clearTimeout(restartTimer)
      void emulator.unwatch(id)
    },
  }
}

/**
 * Returns a function that decodes a single image and passes it to `draw`. If several images arrive while one is being
 * decoded, all but the last are skipped.
 */
function createFrameDecoder(draw: (bitmap: ImageBitmap) => void): (frame: DeviceVideoFrame) => void {
  let newestFrame: DeviceVideoFrame | null = null
  let isDecoding = false

  async function decodeNewestFrame(): Promise<void> {
    isDecoding = true
    while (newestFrame) {
      const { mime, data } = newestFrame
      newestFrame = null
      const bitmap = await createImageBitmap(new Blob([data as BlobPart], { type: mime })).catch(() => null)
      if (bitmap) draw(bitmap)
      bitmap?.close()
    }
    isDecoding = false
  }

  return (frame) => {
    newestFrame = frame
    if (!isDecoding) void decodeNewestFrame()
  }
}

/** Returns the decoded image; null if it is damaged. */
async function decodeImage(dataUrl: string): Promise<HTMLImageElement | null> {
  const image = new Image()
  image.src = dataUrl
  try {
    await image.decode()
    return image
  } catch {
    return null
  }
}
