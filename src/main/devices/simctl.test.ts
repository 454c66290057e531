import { expect, test } from 'vitest'
import { parseIosDevices, parseIosRuntimes } from './simctl'

const runtimeId = (name: string) => `com.apple.CoreSimulator.SimRuntime.${name}`

test('lists the available iPhone simulators: booted ones first, then by iOS version, newest first', () => {
  const phone = (name: string, overrides = {}) => ({ udid: name.slice(-1), name, state: 'Shutdown', ...overrides })
  const devices = {
    [runtimeId('iOS-9-3')]: [phone('My phone e'), phone('iPhone 6 a')],
    [runtimeId('iOS-18-0')]: [phone('iPhone 16 c'), phone('iPhone 8 x', { isAvailable: false })],
    [runtimeId('iOS-18')]: [phone('iPhone 15 b'), phone('iPad mini x')],
    [runtimeId('iOS-17-0-1')]: [phone('iPhone 14 d', { state: 'Booted' })],
    [runtimeId('watchOS-26-0')]: [phone('iPhone x')],
  }
  const parsed = parseIosDevices(JSON.stringify({ devices }))
  expect(parsed.map(({ id }) => id).join('')).toBe('dbca')
  expect(parsed[0]).toEqual({ id: 'd', name: 'iPhone 14 d', booted: true, version: [17, 0, 1] })
  for (const output of ['', 'xcrun: error', '[]', '{"devices":null}']) expect(parseIosDevices(output)).toEqual([])
})

test('lists available iOS runtimes with their version, or else the version in their identifier', () => {
  const runtimes = [
    { identifier: runtimeId('iOS-17-0'), version: '17.0.1' },
    { identifier: runtimeId('iOS-26-2'), isAvailable: false },
    { identifier: runtimeId('tvOS-26-0') },
    { identifier: runtimeId('iOS-18-2'), isAvailable: true },
    { version: '18.0' },
  ]
  const parsed = parseIosRuntimes(JSON.stringify({ runtimes }))
  expect(parsed.map(({ version }) => version.join('.'))).toEqual(['18.2', '17.0.1'])
})
