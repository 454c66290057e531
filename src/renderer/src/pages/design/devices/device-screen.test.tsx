import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { failure } from '#shared/result'
import { installFakeTessly } from '../../../fake-core/fake-tessly'
import { click } from '../../../fake-core/hand'
import { DeviceScreen } from './device-screen'
import type { DeviceSession } from './device-session'

afterEach(cleanup)

test('keeps showing a device that couldn’t be stopped, with the reason', async () => {
  const fake = installFakeTessly({
    'emulator:devices': () => [],
    'emulator:chrome': () => null,
    'emulator:watch': () => {},
    'emulator:unwatch': () => {},
    'emulator:frame': () => failure('Not now.'),
    'emulator:input': (_target, _id, input) =>
      failure(input.type === 'key' && input.key === 'home' ? 'It has no fingers.' : 'It is locked.'),
    'emulator:stop': () => failure('The emulator would not stop: busy'),
  })
  const session = {
    stopped: vi.fn(),
    pick: vi.fn(),
    lost: vi.fn(),
    checkStillRunning: vi.fn(),
  } as unknown as DeviceSession
  const device = { id: 'emulator-5554', name: 'Tessaly Pixel', width: 0, height: 0 }
  render(<DeviceScreen {...{ session, device }} target="android" note={null} chosen={null} spot={null} />)

  await click('Home')
  expect(screen.getByRole('alert').textContent).toBe('It has no fingers.')
  await click('Back')
  expect(screen.getByRole('alert').textContent).toBe('It is locked.')
  expect(session.checkStillRunning).toHaveBeenCalledTimes(2)
  await click('Stop', 'Stop')
  expect(screen.getByRole('alert').textContent).toBe('The emulator would not stop: busy')
  expect(session.stopped).not.toHaveBeenCalled()
  // The stream was reopened: the core had closed it before it tried to stop the device.
  expect(fake.callsOf('emulator:watch')).toHaveLength(2)
})
