import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import { startTestAndroidSdk } from '../../../../demo/devices/testing'
import { createFakeProgram, type FakeProgram } from '../../../../tests/support/fake-program'
import { openUrl, start } from '../../devices/control'
import { unwatchAll, watch } from '../../devices/stream'
import { findVisibleDevice } from './shown-device'
import { installFakePreviews } from './test-previews'

const LINK = 'tessaly://s1/show/popup'
const runtime = 'com.apple.CoreSimulator.SimRuntime.iOS-18-2'

let sdk: Awaited<ReturnType<typeof startTestAndroidSdk>>
let xcode: FakeProgram
let xcrun: FakeProgram
beforeAll(async () => {
  await installFakePreviews()
  const simulators = ['Shutdown', 'Booted'].map((state) => ({ udid: state, name: 'iPhone 16', state }))
  xcode = createFakeProgram('xcode-select')
  xcrun = createFakeProgram('xcrun', { output: JSON.stringify({ devices: { [runtime]: simulators } }) })
  sdk = await startTestAndroidSdk()
  sdk.install('emulator')
  sdk.add('Tessaly_Pixel')
})
afterAll(async () => {
  xcrun.remove()
  xcode.remove()
  await sdk.end()
})
afterEach(unwatchAll)

test('takes a screenshot of the device shown in the window, and opens links on that device', async () => {
  const { id } = await start('android')
  watch('android', id, () => true)
  const device = await findVisibleDevice('s1')
  expect(device?.target).toBe('android')
  expect(Buffer.from((await device?.capture()) ?? []).toString('latin1')).toMatch(/^.PNG/)
  sdk.answer({ am: { code: 0, output: 'Starting: Intent\n' } })
  await device?.openLink(LINK)
  // The log also has the screenshots that `watch` keeps requesting.
  expect(sdk.heard().join('\n')).toContain(LINK)
})

test('finds a device only for the store that was last opened on it', async () => {
  const { id } = await start('android')
  watch('android', id, () => true)
  sdk.answer({ am: { code: 0, output: 'Starting: Intent\n' } })
  await openUrl('android', id, 'tessaly://?store_id=s2&livePollMs=2000')
  expect([await findVisibleDevice('s1'), (await findVisibleDevice('s2'))?.target]).toEqual([null, 'android'])
})

test('if the window shows no device, uses a running iPhone simulator, but not an Android emulator', async () => {
  expect(await findVisibleDevice('s1', 'android')).toBeNull()
  const device = await findVisibleDevice('s1')
  await device?.openLink(LINK)
  expect(xcrun.calls().at(-1)).toEqual(['simctl', 'openurl', 'Booted', LINK])
  await installFakePreviews({ url: 'https://app.test/?store_id=s2' })
  expect(await findVisibleDevice('s1')).toBeNull()
  await installFakePreviews()
  // The simulator still shows the store that the merchant opened there, even if they now look at another store.
  await openUrl('ios', 'Booted', 'tessaly://?store_id=s2&livePollMs=2000')
  expect(await findVisibleDevice('s1')).toBeNull()
})
