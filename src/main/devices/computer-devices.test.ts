import { join } from 'node:path'
import { expect, test } from 'vitest'
import { startTestAndroidSdk } from '../../../demo/devices/testing'
import { list, parseSimulators } from './computer-devices'

test('lists Android emulators and phones if adb is on the PATH', async () => {
  const sdk = await startTestAndroidSdk()
  const originalPath = process.env.PATH
  try {
    sdk.install('platform-tools')
    process.env.PATH = '/nowhere'
    expect(await list()).toEqual([])
    process.env.PATH = join(sdk.root, 'platform-tools')
    sdk.answer({
      'adb devices': {
        code: 0,
        output: '* starting\nList of devices attached\nemulator-5556\toffline\nR5\tdevice\n\n',
      },
    })
    expect(await list()).toEqual([
      { id: 'emulator-5556', name: 'emulator-5556', kind: 'android-emulator', state: 'offline', runtime: null },
      { id: 'R5', name: 'R5', kind: 'android-device', state: 'connected', runtime: null },
    ])
  } finally {
    process.env.PATH = originalPath
    await sdk.end()
  }
})

test('lists iOS, watchOS and visionOS simulators with their OS version', () => {
  const simulator = { udid: 'A', name: 'A', state: 'Booted' }
  const devices = Object.fromEntries(
    ['iOS-17-0-1', 'watchOS-10-2', 'xrOS-2-0'].map((name) => [
      `com.apple.CoreSimulator.SimRuntime.${name}`,
      [simulator],
    ]),
  )
  const listed = parseSimulators(JSON.stringify({ devices }))
  expect(listed.map(({ runtime }) => runtime)).toEqual(['iOS 17.0.1', 'watchOS 10.2', 'xrOS 2.0'])
  expect(listed[0]).toMatchObject({ id: 'A', kind: 'ios-simulator', state: 'booted' })
  expect(parseSimulators('xcrun: error')).toEqual([])
})
