import { readFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import type { Bench } from './bench'
import { VIDEO_FRAMES_PER_SECOND } from './film-phone'
import { createDifferenceRow, median } from './measure'

const VIDEO_SECONDS = 5
const MEASURING_MS = 10_000

/**
 * Measures the delay until the window shows a frame that a device has sent, compared with a page that only decodes and
 * draws it.
 */
export async function measureDeviceScreen({ app, baseline, phone }: Bench) {
  const window = await baseline.openWindow()
  phone.play((await window.run(createVideoScript(VIDEO_SECONDS * VIDEO_FRAMES_PER_SECOND))) as string[])
  const baselineMs = median((await window.run(createDecoderScript())) as number[])
  await window.close()

  await app.run(`(() => {
    const sentTimes = []
    window.delays = []
    const now = () => performance.timeOrigin + performance.now()
    tessly.emulator.onFrame(({ data }) => {
      const text = new TextDecoder('latin1').decode(data)
      for (const [, timestamp] of text.matchAll(/\\0\\0\\0\\x01\\x06([\\d.]+)/g)) sentTimes.push(Number(timestamp))
    })
    const { prototype } = CanvasRenderingContext2D
    for (const method of ['drawImage', 'putImageData']) {
      const draw = prototype[method]
      prototype[method] = function (image, ...position) {
        draw.call(this, image, ...position)
        if (image instanceof VideoFrame || image instanceof ImageData) delays.push(now() - sentTimes.shift())
      }
    }
  })()`)
  await app.click('Android')
  while (Number(await app.run('delays.length')) < VIDEO_FRAMES_PER_SECOND) await wait(100)
  const [cpuBefore, start] = [getCpuMs(app.processId()), performance.now()]
  await app.run('delays.length = 0')
  await wait(MEASURING_MS)
  const cpuPercent = ((getCpuMs(app.processId()) - cpuBefore) / (performance.now() - start)) * 100
  const delays = (await app.run('delays')) as number[]
  await app.click('Web')

  const frameRate = `${Math.round((delays.length / MEASURING_MS) * 1_000)} frames per second`
  return {
    "latency of a device's screen": createDifferenceRow(median(delays), baselineMs, {
      baseline: 'only decoding',
      limit: 12,
    }),
    [`CPU usage of the core at ${frameRate}`]: {
      measured: `${cpuPercent.toFixed(1)} %`,
      baseline: '',
      result: `${cpuPercent.toFixed(1)} %`,
      goal: 'at most 3 %',
    },
  }
}

/** Returns a script that encodes a video in the size of a phone. Everything in the video moves. */
function createVideoScript(frameCount: number): string {
  return `(async () => {
    const canvas = new OffscreenCanvas(540, 1200)
    const context = canvas.getContext('2d')
    const encodedFrames = []
    const encoder = new VideoEncoder({
      output(chunk) {
        const bytes = new Uint8Array(chunk.byteLength)
        chunk.copyTo(bytes)
        encodedFrames.push(btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join('')))
      },
      error(error) { throw error },
    })
    const size = { width: 540, height: 1200, bitrate: 6_000_000 }
    encoder.configure({ codec: 'avc1.42001f', ...size, latencyMode: 'realtime', avc: { format: 'annexb' } })
    for (let index = 0; index < ${frameCount}; index += 1) {
      for (let row = 0; row < 60; row += 1) {
        context.fillStyle = 'hsl(' + (row * 37) + ' 60% 60%)'
        context.fillRect(0, ((row * 40 + index * 8) % 2_400) - 600, 540, 40)
      }
      const frame = new VideoFrame(canvas, { timestamp: (index * 1e6) / ${VIDEO_FRAMES_PER_SECOND} })
      encoder.encode(frame, { keyFrame: index === 0 })
      frame.close()
    }
    await encoder.flush()
    return (window.encodedFrames = encodedFrames)
  })()`
}

/** Returns a script that decodes the same video at the same frame rate, and returns how long each frame took. */
function createDecoderScript(): string {
  return `(async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 540, height: 1200 })
    const context = canvas.getContext('2d')
    const startTimes = []
    const times = []
    const decoder = new VideoDecoder({
      output(frame) {
        context.drawImage(frame, 0, 0)
        frame.close()
        times.push(performance.now() - startTimes.shift())
      },
      error(error) { throw error },
    })
    decoder.configure({ codec: 'avc1.42001f', optimizeForLatency: true })
    for (const [index, frame] of encodedFrames.entries()) {
      const data = Uint8Array.from(atob(frame), (character) => character.charCodeAt(0))
      startTimes.push(performance.now())
      decoder.decode(new EncodedVideoChunk({ type: index ? 'delta' : 'key', timestamp: index, data }))
      await new Promise((resolve) => setTimeout(resolve, ${1_000 / VIDEO_FRAMES_PER_SECOND}))
    }
    return times
  })()`
}

/** Returns the CPU time of a process, which Linux reports in hundredths of a second; NaN on other systems. */
function getCpuMs(processId: number): number {
  if (process.platform !== 'linux') return Number.NaN
  const fields = readFileSync(`/proc/${processId}/stat`, 'utf8').split(') ')[1]?.split(' ') ?? []
  return (Number(fields[11]) + Number(fields[12])) * 10
}
