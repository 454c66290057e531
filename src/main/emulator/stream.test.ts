import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { androidForTests } from '../../../demo/devices/testing'
import type { DeviceFrame } from '../../shared/devices'
import { videoSize } from './android-video'
import { start } from './control'
import { unwatch, unwatchAll, watch, watched } from './stream'

vi.mock('./tools', async (original) => {
  const tools = await original<typeof import('./tools')>()
  return { ...tools, sleep: (ms: number) => tools.sleep(ms / 20) }
})

const PHONE = 'emulator-5554'

let sdk: Awaited<ReturnType<typeof androidForTests>>
beforeAll(async () => {
  sdk = await androidForTests()
  sdk.install('platform-tools', 'emulator')
  sdk.add('Tessaly_Pixel')
  await start('android')
})
afterAll(() => sdk.end())
afterEach(() => {
  unwatchAll()
  sdk.answer()
})

/** Watches the phone, and tells what came so far. */
function watchPhone(takes: () => boolean = () => true) {
  const frames: DeviceFrame[] = []
  watch('android', PHONE, (frame) => {
    frames.push(frame)
    return takes()
  })
  return {
    frames,
    video: () => Buffer.concat(frames.filter(({ mime }) => mime === 'video/h264').map(({ data }) => data)).toString(),
  }
}

const soon = (check: () => void) => vi.waitFor(check, 10_000)

const pieces = (from: number, to: number) =>
  Array.from({ length: to - from }, (_, at) => `\x00540x1200 ${from + at}\n`).join('')

test('the screen comes as video until nobody watches it any more', async () => {
  const { video, frames } = watchPhone()
  expect(watched()).toEqual([{ id: PHONE, target: 'android' }])
  await soon(() => expect(video()).toContain(pieces(0, 5)))
  expect(frames[0]).toMatchObject({ id: PHONE, width: 540, height: 1200 })

  unwatch(PHONE)
  const count = frames.length
  expect(watched()).toEqual([])
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(frames).toHaveLength(count)
})

test('whoever watches last gets a stream of their own from its beginning', async () => {
  const first = watchPhone()
  await soon(() => expect(first.video()).not.toBe(''))
  const second = watchPhone()
  const count = first.frames.length
  await soon(() => expect(second.video()).toContain(pieces(0, 3)))
  expect(first.frames).toHaveLength(count)
})

test('a page that could not take a piece gets a new stream in place of the rest', async () => {
  let isBusy = false
  const { video } = watchPhone(() => !isBusy)
  await soon(() => expect(video()).toContain(pieces(0, 3)))
  isBusy = true
  sdk.heard()
  await soon(() => expect(sdk.heard().join()).toContain('screenrecord'))
  isBusy = false
  await soon(() => expect(video().lastIndexOf(pieces(0, 3))).toBeGreaterThan(0))
})

test('a phone that can’t record sends one picture after the other, and its complaint is none', async () => {
  sdk.answer({ screenrecord: { code: 0, output: 'ERROR: unable to create video/avc codec instance\n' } })
  const { frames } = watchPhone()
  await soon(() => expect(frames.length).toBeGreaterThan(1))
  expect(frames[0]).toMatchObject({ mime: 'image/png', width: 1080, height: 2400 })
})

test.each([
  ['Physical size: 1080x2400', 540, 1200],
  ['Physical size: 1440x3120\nOverride size: 720x1280\n', 676, 1200],
  ['Physical size: 1440x3120\r\n', 554, 1200],
  ['800x480', 800, 480],
  ['', 540, 1200],
])('a screen of %j is streamed at %i by %i', (answer, width, height) => {
  expect(videoSize(answer)).toEqual({ width, height })
})
