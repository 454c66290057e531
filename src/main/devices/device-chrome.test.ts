import { readdirSync, renameSync } from 'node:fs'
import { tmpdir } from 'node:os'
import sharp from 'sharp'
import { afterAll, expect, test } from 'vitest'
import { startFakeMac } from '../../../tests/support/mac'
import { iosChrome, screenRect } from './device-chrome'

const mac = await startFakeMac()
mac.change((xcode) => {
  const simulators = xcode.devicetypes.map(({ identifier, name }) => {
    return { udid: name, name, state: 'Shutdown' as const, deviceTypeIdentifier: identifier, settings: {} }
  })
  xcode.devices = { [xcode.download.runtime.identifier]: simulators }
})
afterAll(() => {
  mac.end()
  expect(readdirSync(tmpdir()).filter((name) => name.startsWith('tessly-chrome-'))).toEqual([])
})

test('renders the frame around an iPhone’s screen only once for concurrent requests', async () => {
  const [chrome, secondChrome] = await Promise.all([iosChrome('iPhone 17 Pro'), iosChrome('iPhone 17 Pro')])
  expect(secondChrome).toBe(chrome)
  expect(mac.calls().filter((call) => call.startsWith('sips'))).toHaveLength(2)
  expect(chrome).toMatchObject({
    width: 438,
    height: 910,
    screen: { x: 18, y: 18, width: 402, height: 874 },
    pixels: { width: 1206, height: 2622 },
    rotation: 0,
  })
  const frame = await sharp(Buffer.from(chrome?.frame.split(',')[1] ?? '', 'base64')).metadata()
  expect(frame).toMatchObject({ format: 'png', width: 438 * 3, height: 910 * 3, hasAlpha: true })
  expect(await iosChrome('gone')).toBeNull()
})

test('returns a frame for each screen of a foldable iPhone, even if an earlier attempt failed', async () => {
  const bundle = mac.xcode().devicetypes.find(({ name }) => name === 'iPhone Fold')?.bundlePath
  const coverMask = `${bundle}/Contents/Resources/mask-0.pdf`
  renameSync(coverMask, `${coverMask}.later`)
  expect(await iosChrome('iPhone Fold')).toBeNull()
  renameSync(`${coverMask}.later`, coverMask)
  expect(await iosChrome('iPhone Fold')).toMatchObject({ screenID: 0, others: [{ screenID: 1, rotation: 270 }] })
})

test('computes the screen’s position in a device frame, or returns null if the screen mask doesn’t fit the frame', () => {
  const description = { images: { sizing: { leftWidth: 10, topHeight: 20, rightWidth: 30 } } }
  const frame = { width: 430, height: 864 }
  const screen = { x: 10, y: 20, width: 390, height: 844 }
  const masks: [width: number, height: number, screen: object | null][] = [
    [390, 844, screen],
    [780, 1688, screen],
    [400, 844, null],
  ]
  for (const [width, height, expected] of masks)
    expect(screenRect(description, frame, { width, height })).toEqual(expected)
  expect(screenRect({}, frame, frame)).toBeNull()
  expect(screenRect({ images: { sizing: { leftWidth: 430 } } }, frame, frame)).toBeNull()
})
