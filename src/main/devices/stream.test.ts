import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import type { DevicePlatform, DeviceVideoFrame } from '#shared/devices'
import { startTestAndroidSdk } from '../../../demo/devices/testing'
import { eventually } from '../../../tests/support/eventually'
import { startFakeMac } from '../../../tests/support/mac'
import { parseVideoSize } from './android-video'
import { openUrl, start } from './control'
import { unwatch, unwatchAll, watch, watched } from './stream'

vi.mock('./tools', async (original) => {
  const tools = await original<typeof import('./tools')>()
  return { ...tools, sleep: (ms: number) => tools.sleep(ms / 20) }
})

const resources = vi.hoisted(() => ({ folder: '' }))
vi.mock('../base/folders', () => ({ getResourcePath: (...path: string[]) => [resources.folder, ...path].join('/') }))

const PHONE = 'emulator-5554'

let sdk: Awaited<ReturnType<typeof startTestAndroidSdk>>
let mac: Awaited<ReturnType<typeof startFakeMac>>
beforeAll(async () => {
  mac = await startFakeMac()
  const deviceTypeIdentifier = 'com.apple.CoreSimulator.SimDeviceType.iPhone-17-Pro'
  const settings = { app: 'Store.app' }
  const simulator = { udid: 'A', name: 'iPhone', state: 'Booted', deviceTypeIdentifier, settings } as const
  mac.change((xcode) => {
    xcode.devices = { 'com.apple.CoreSimulator.SimRuntime.iOS-26-2': [simulator] }
  })
  sdk = await startTestAndroidSdk()
  sdk.install('platform-tools', 'emulator')
  sdk.add('Tessaly_Pixel')
  await start('android')
})
afterAll(async () => {
  mac.end()
  await sdk.end()
})
afterEach(() => {
  unwatchAll()
  sdk.answer()
})

/** Watches a device, and collects its frames. */
function watchDevice(acceptsFrame: () => boolean = () => true, target: DevicePlatform = 'android', id = PHONE) {
  const frames: DeviceVideoFrame[] = []
  watch(target, id, (frame) => {
    frames.push(frame)
    return acceptsFrame()
  })
  return {
    frames,
    video: () => Buffer.concat(frames.filter(({ mime }) => mime === 'video/h264').map(({ data }) => data)).toString(),
  }
}

const videoChunks = (count: number) => Array.from({ length: count }, (_, index) => `\x00540x1200 ${index}\n`).join('')

test('streams the emulator’s screen as video until the stream is stopped', async () => {
  const { video, frames } = watchDevice()
  expect(watched()).toEqual([{ id: PHONE, target: 'android' }])
  await eventually(() => expect(video()).toContain(videoChunks(5)))
  expect(frames[0]).toMatchObject({ id: PHONE, width: 540, height: 1200 })

  unwatch(PHONE)
  const count = frames.length
  expect(watched()).toEqual([])
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(frames).toHaveLength(count)
})

test('a new viewer of the emulator’s screen gets a new stream, and the earlier viewer’s stream ends', async () => {
  const first = watchDevice()
  await eventually(() => expect(first.video()).not.toBe(''))
  const second = watchDevice()
  const count = first.frames.length
  await eventually(() => expect(second.video()).toContain(videoChunks(3)))
  expect(first.frames).toHaveLength(count)
})

test('restarts the video stream when the page was too busy to accept a chunk', async () => {
  let isBusy = false
  const { video } = watchDevice(() => !isBusy)
  await eventually(() => expect(video()).toContain(videoChunks(3)))
  isBusy = true
  sdk.heard()
  await eventually(() => expect(sdk.heard().join()).toContain('screenrecord'))
  isBusy = false
  await eventually(() => expect(video().lastIndexOf(videoChunks(3))).toBeGreaterThan(0))
})

test('sends screenshots when the emulator can’t record video, and ignores the recorder’s error output', async () => {
  sdk.answer({ screenrecord: { code: 0, output: 'ERROR: unable to create video/avc codec instance\n' } })
  const { frames } = watchDevice()
  await eventually(() => expect(frames.length).toBeGreaterThan(1))
  expect(frames[0]).toMatchObject({ mime: 'image/png', width: 1080, height: 2400 })
})

test.each([
  ['through the simulator helper', true],
  ['as screenshots if the simulator helper isn’t installed', false],
])('streams a simulator’s screen %s', async (_, hasHelper) => {
  resources.folder = hasHelper ? mac.resources : ''
  const { frames } = watchDevice(undefined, 'ios', 'A')
  // The keep-alive frames between them are empty.
  const images = () => frames.filter(({ data }) => data.length > 0)
  await eventually(() => expect(images()).not.toEqual([]))
  await openUrl('ios', 'A', 'tessaly://changed')
  await eventually(() => expect(images().length).toBeGreaterThan(1))
  for (const { mime, data } of images()) {
    expect(mime).toBe('image/jpeg')
    expect([...data.subarray(0, 2), ...data.subarray(-2)]).toEqual([0xff, 0xd8, 0xff, 0xd9])
  }
  expect(mac.calls().some((call) => call.startsWith('vantry-sim stream'))).toBe(hasHelper)
})

test('sends keep-alive frames while a device’s screen doesn’t change', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  resources.folder = mac.resources
  const viewers = [watchDevice(), watchDevice(undefined, 'ios', 'A')]
  for (const { frames } of viewers) await eventually(() => expect(frames).not.toEqual([]))
  for (const { frames } of viewers) frames.length = 0
  vi.advanceTimersByTime(5_000)
  for (const { frames } of viewers) {
    expect(frames).toContainEqual(expect.objectContaining({ mime: 'video/h264', data: new Uint8Array() }))
  }
  vi.useRealTimers()
})

test.each([
  ['Physical size: 1080x2400', 540, 1200],
  ['Physical size: 1440x3120\nOverride size: 720x1280\n', 676, 1200],
  ['Physical size: 1440x3120\r\n', 554, 1200],
  ['800x480', 800, 480],
  ['', 540, 1200],
])(
  'scales the screen size %j from adb to a video with sides of at most 1200 pixels: %i × %i',
  (output, width, height) => {
    expect(parseVideoSize(output)).toEqual({ width, height })
  },
)
