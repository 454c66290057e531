import type { DeviceVideoFrame } from '#shared/devices'
import { androidTools } from './android-tools'
import { streamProgramOutput } from './live-output'
import { run, sleep } from './tools'

const SIZE_TIMEOUT_MS = 10_000
const LONGEST_SIDE = 1_200
const BITS_PER_SECOND = 6_000_000
const QUICK_FAILURE_MS = 10_000
const MAX_QUICK_FAILURES = 3
const RETRY_MS = 1_000

/**
 * Streams an emulator's screen as H.264 video until the signal aborts or the recording repeatedly fails. Resolves to
 * false if there was no video at all: the caller should then send screenshots.
 */
export async function androidVideo(
  serial: string,
  send: (frame: DeviceVideoFrame) => void,
  signal: AbortSignal,
): Promise<boolean> {
  const { adb } = androidTools()
  if (!adb) return false
  const { stdout } = await run(adb, ['-s', serial, 'shell', 'wm', 'size'], { timeoutMs: SIZE_TIMEOUT_MS })
  const { width, height } = parseVideoSize(stdout)
  const options = ['--output-format=h264', '--size', `${width}x${height}`, '--bit-rate', String(BITS_PER_SECOND), '-']
  const args = ['-s', serial, 'exec-out', 'screenrecord', ...options]
  const sendChunk = (data: Uint8Array) => send({ id: serial, mime: 'video/h264', width, height, data })

  let hasWorked = false
  let quickFailures = 0
  // Each recording stops after three minutes. Then start the next one.
  while (!signal.aborted) {
    const startedAt = performance.now()
    const hasSentVideo = await recordScreen(adb, args, sendChunk, signal)
    hasWorked ||= hasSentVideo
    const isQuickFailure = !hasSentVideo && performance.now() - startedAt < QUICK_FAILURE_MS
    quickFailures = isQuickFailure ? quickFailures + 1 : 0
    if (quickFailures === MAX_QUICK_FAILURES) return hasWorked
    if (isQuickFailure) await sleep(RETRY_MS)
  }
  // Aborted: the caller needs no screenshots either.
  return true
}

/** Sends the video of one recording, and empty chunks as a heartbeat. Returns whether there was any video. */
async function recordScreen(
  adb: string,
  args: readonly string[],
  sendChunk: (data: Uint8Array) => void,
  signal: AbortSignal,
): Promise<boolean> {
  let hasSentVideo = false
  await streamProgramOutput(adb, args, {
    signal,
    onChunk(chunk) {
      const video = hasSentVideo ? chunk : removeErrorMessages(chunk)
      if (video.length === 0) return
      hasSentVideo = true
      sendChunk(video)
    },
    onHeartbeat: () => sendChunk(new Uint8Array()),
  })
  return hasSentVideo
}

/** Calculates the video size from the output of `wm size`, whose last line is the screen's current size. */
export function parseVideoSize(output: string): { width: number; height: number } {
  const [, width = 1_080, height = 2_400] = (/(\d+)x(\d+)$/.exec(output.trim()) ?? []).map(Number)
  const scale = Math.min(1, LONGEST_SIDE / Math.max(width, height))
  const even = (side: number) => 2 * Math.round((side * scale) / 2)
  return { width: even(width), height: even(height) }
}

/** Removes error messages before the video, which begins with a zero byte. The device prints both to one stream. */
function removeErrorMessages(chunk: Buffer): Buffer {
  const start = chunk.indexOf(0)
  return start < 0 ? chunk.subarray(0, 0) : chunk.subarray(start)
}
