import type { DevicePlatform, DeviceVideoFrame } from '#shared/devices'
import { captureAndroidScreen } from './android'
import { androidVideo } from './android-video'
import { FrameParser } from './frame-parser'
import { streamProgramOutput } from './live-output'
import { captureIosScreen } from './simulator'
import { simHelper } from './simulator-helper'
import { sleep } from './tools'

/** Receives a frame. May return false to reject it: then the video restarts, since later frames depend on this one. */
type FrameHandler = (frame: DeviceVideoFrame) => boolean | undefined

interface Watcher {
  target: DevicePlatform
  stop: AbortController
}

const MIN_FRAME_INTERVAL_MS = 90
const MIN_PAUSE_MS = 30
const RESTART_DELAY_MS = 1_000
/** Arguments for the helper: the longest side in pixels, the image quality and the codec. */
const STREAM_ARGS = ['1200', '0.65', 'h264']

/** Active screen streams by device id. A new stream replaces the device's previous one. */
const watchers = new Map<string, Watcher>()

/** Streams the device's screen until `unwatch` is called. */
export function watch(target: DevicePlatform, id: string, onFrame: FrameHandler): void {
  unwatch(id)
  const stop = new AbortController()
  watchers.set(id, { target, stop })
  void stream(target, id, onFrame, stop.signal)
}

export function unwatch(id: string): void {
  watchers.get(id)?.stop.abort()
  watchers.delete(id)
}

export function unwatchAll(): void {
  for (const id of [...watchers.keys()]) unwatch(id)
}

/** Returns the devices whose screens are being streamed, the longest-running stream first. */
export const watched = (): { id: string; target: DevicePlatform }[] =>
  [...watchers].map(([id, { target }]) => ({ id, target }))

/** Streams the screen until the signal aborts. If a frame is rejected, starts a new video. */
async function stream(target: DevicePlatform, id: string, onFrame: FrameHandler, signal: AbortSignal): Promise<void> {
  while (!signal.aborted) {
    const attempt = new AbortController()
    const send = (frame: DeviceVideoFrame) => {
      if (onFrame(frame) === false) attempt.abort()
    }
    await streamOnce(target, id, send, AbortSignal.any([signal, attempt.signal]))
    if (!attempt.signal.aborted) return
    await sleep(RESTART_DELAY_MS)
  }
}

async function streamOnce(target: DevicePlatform, id: string, send: SendFrame, signal: AbortSignal): Promise<void> {
  const helper = target === 'ios' ? simHelper() : null
  if (helper) return streamSimulatorVideo(helper, id, send, signal)
  if (target === 'android' && (await androidVideo(id, send, signal))) return
  await sendScreenshots(target, id, send, signal)
}

type SendFrame = (frame: DeviceVideoFrame) => void

async function streamSimulatorVideo(helper: string, id: string, send: SendFrame, signal: AbortSignal): Promise<void> {
  let size = { width: 0, height: 0 }
  const parser = new FrameParser((data, width, height, codec) => {
    size = { width, height }
    if (!signal.aborted) send({ id, mime: codec === 'h264' ? 'video/h264' : 'image/jpeg', ...size, data })
  })
  await streamProgramOutput(helper, ['stream', id, ...STREAM_ARGS], {
    signal,
    onChunk: (chunk) => parser.push(chunk),
    // Keeps the window from reporting the device as lost while its screen doesn't change. Always sent as H.264, since
    // an empty JPEG image can't be decoded.
    onHeartbeat: () => send({ id, mime: 'video/h264', ...size, data: new Uint8Array() }),
  })
}

async function sendScreenshots(
  target: DevicePlatform,
  id: string,
  send: SendFrame,
  signal: AbortSignal,
): Promise<void> {
  const [capture, mime] =
    target === 'ios' ? [captureIosScreen, 'image/jpeg' as const] : [captureAndroidScreen, 'image/png' as const]
  while (!signal.aborted) {
    const startedAt = performance.now()
    const screenshot = await capture(id)
    if (signal.aborted) return
    if (screenshot) send({ id, mime, ...screenshot })
    await sleep(Math.max(MIN_PAUSE_MS, MIN_FRAME_INTERVAL_MS - (performance.now() - startedAt)))
  }
}
