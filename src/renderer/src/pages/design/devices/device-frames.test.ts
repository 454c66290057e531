import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { DeviceVideoFrame } from '#shared/devices'
import { failure } from '#shared/result'
import { type FakeTessly, installFakeTessly } from '../../../fake-core/fake-tessly'
import { streamDeviceScreen } from './device-frames'

const ID = 'emulator-5554'
const SIZE = { width: 540, height: 1200 }
const HEARTBEAT: DeviceVideoFrame = { id: ID, mime: 'video/h264', ...SIZE, data: new Uint8Array() }

let fake: FakeTessly
const onSize = vi.fn()
const onLost = vi.fn()
const advanceTimers = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const startStream = () => streamDeviceScreen(document.createElement('canvas'), 'android', ID, { onSize, onLost })

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  fake = installFakeTessly({
    'emulator:watch': () => {},
    'emulator:unwatch': () => {},
    'emulator:frame': () => failure('Not now.'),
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('reports a device as lost after more than 20 seconds without a frame or heartbeat', async () => {
  const stop = startStream()
  for (let second = 0; second < 60; second += 5) {
    await advanceTimers(5_000)
    fake.push('emulator:frame', HEARTBEAT)
  }
  fake.push('emulator:frame', { ...HEARTBEAT, id: 'emulator-5556' })
  expect(onLost).not.toHaveBeenCalled()
  await advanceTimers(20_000)
  expect(onLost).not.toHaveBeenCalled()
  await advanceTimers(4_000)
  expect(onLost).toHaveBeenCalledOnce()
  stop()
  await advanceTimers(60_000)
  expect(onLost).toHaveBeenCalledOnce()
  expect(fake.callsOf('emulator:unwatch')).toEqual([[ID]])
})

test('restarts the stream after a decoder error, at most once every two seconds', async () => {
  let failDecoder = () => {}
  class Decoder {
    state = 'configured'
    configure() {}
    close() {}
    constructor({ error }: VideoDecoderInit) {
      failDecoder = () => error(new DOMException('Broken.'))
    }
    decode() {}
  }
  vi.stubGlobal('VideoDecoder', Decoder)
  vi.stubGlobal('EncodedVideoChunk', class {})
  const stop = startStream()
  const keyframe = Uint8Array.of(0, 0, 0, 1, 0x67, 66, 0, 31, 0, 0, 0, 1, 0x68, 1, 0, 0, 0, 1, 0x65, 0x88)
  const countStreamStarts = () => fake.callsOf('emulator:watch').length
  for (const expected of [1, 2, 3]) {
    expect(countStreamStarts()).toBe(expected)
    fake.push('emulator:frame', { ...HEARTBEAT, data: keyframe })
    await advanceTimers(20)
    failDecoder()
    failDecoder()
    await advanceTimers(1_900)
    expect(countStreamStarts()).toBe(expected)
    await advanceTimers(100)
  }
  stop()
})

test('skips to the newest frame when frames arrive faster than they are decoded', async () => {
  const pendingDecodes: (() => void)[] = []
  const decode = vi.fn(
    () => new Promise((resolve) => pendingDecodes.push(() => resolve({ ...SIZE, close() {} }))) as Promise<ImageBitmap>,
  )
  vi.stubGlobal('createImageBitmap', decode)
  vi.stubGlobal('Blob', function blob(this: { data: unknown }, [data]: unknown[]) {
    this.data = data
  })
  const stop = startStream()
  for (const number of [1, 2, 3]) {
    fake.push('emulator:frame', { ...HEARTBEAT, mime: 'image/png', data: Uint8Array.of(number) })
  }
  pendingDecodes[0]?.()
  await advanceTimers(0)
  pendingDecodes[1]?.()
  await advanceTimers(0)
  expect(decode.mock.calls).toEqual([[{ data: Uint8Array.of(1) }], [{ data: Uint8Array.of(3) }]])
  expect(onSize.mock.calls).toEqual([[SIZE]])
  stop()
})
