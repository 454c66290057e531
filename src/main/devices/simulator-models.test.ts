import { afterAll, expect, test } from 'vitest'
import { startFakeMac } from '../../../tests/support/mac'
import { createIosDevice, freeName, iosModels, parseIosModels } from './simulator-models'

const mac = await startFakeMac()
afterAll(() => mac.end())

const runtimeId = (version: string) => `com.apple.CoreSimulator.SimRuntime.iOS-${version}`

test('lists models by iOS version, newest first, and in Xcode’s order within a version', () => {
  const supportedDeviceTypes = ['iPhone 17', 'iPad mini'].map((name) => ({ identifier: name, name }))
  const runtimes = ['17-5', '26-0', '18-2'].map((version) => {
    return { identifier: runtimeId(version), isAvailable: version !== '26-0', supportedDeviceTypes }
  })
  const models = parseIosModels(JSON.stringify({ runtimes }))
  expect(models.map(({ name, version }) => `${name} ${version}`)).toEqual([
    'iPhone 17 18.2',
    'iPad mini 18.2',
    'iPhone 17 17.5',
    'iPad mini 17.5',
  ])
})

test('creates a simulator only once for each model and iOS version', async () => {
  mac.change(({ runtimes, download }) => runtimes.push(download.runtime))
  const [model] = await iosModels()
  if (!model) throw new Error('Xcode offers nothing.')
  const device = await createIosDevice(model.id, model.runtime)
  expect(device).toEqual({ id: expect.stringMatching(/^[\w-]{36}$/), name: 'iPhone 17 Pro · iOS 26.2', running: false })
  mac.change(({ devices }) => {
    for (const simulator of Object.values(devices).flat())
      Object.assign(simulator, { name: 'My phone', state: 'Booted' })
  })
  expect(await createIosDevice(model.id, model.runtime)).toEqual({
    id: device.id,
    name: 'My phone · iOS 26.2',
    running: true,
  })

  mac.calls()
  const message = 'Xcode does not offer that device on that iOS version.'
  await expect(createIosDevice(model.id, runtimeId('17-5'))).rejects.toThrow(message)
  expect(mac.calls()).toEqual(['xcrun simctl list -j runtimes'])
})

test('adds a number to the name of a new simulator if the name is taken', () => {
  expect(freeName('iPhone 17', ['iPhone 17', 'iPhone 17 (2)'])).toBe('iPhone 17 (3)')
})
