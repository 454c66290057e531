import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { failure, success } from '#shared/result'
import { type FakeRequestHandlers, installFakeTessly } from '../../../fake-core/fake-tessly'
import { advanceTime, click } from '../../../fake-core/hand'
import { DeviceScreen } from './device-screen'
import type { DeviceSession } from './device-session'

afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

function renderScreen(responses: FakeRequestHandlers) {
  const fake = installFakeTessly({
    'emulator:devices': () => [],
    'emulator:chrome': () => null,
    'emulator:watch': () => {},
    'emulator:unwatch': () => {},
    'emulator:frame': () => failure('Not now.'),
    ...responses,
  })
  const session = {
    stopped: vi.fn(),
    pick: vi.fn(),
    lost: vi.fn(),
    checkStillRunning: vi.fn(),
  } as unknown as DeviceSession
  const device = { id: 'emulator-5554', name: 'Tessaly Pixel', width: 0, height: 0 }
  render(<DeviceScreen session={session} device={device} target="android" note={null} chosen={null} spot={null} />)
  return { fake, session }
}

test('keeps showing a device that couldn’t be stopped, with the reason', async () => {
  const { fake, session } = renderScreen({
    'emulator:input': (_target, _id, input) =>
      failure(input.type === 'key' && input.key === 'home' ? 'It has no fingers.' : 'It is locked.'),
    'emulator:stop': () => failure('The emulator would not stop: busy'),
  })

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

test('shows an input error again if an input has worked since', async () => {
  vi.useFakeTimers()
  let isLocked = true
  renderScreen({ 'emulator:input': () => (isLocked ? failure('It is locked.') : success(null)) })
  await click('Home')
  await advanceTime(5)
  expect(screen.queryByRole('alert')).toBeNull()
  isLocked = false
  await click('Home')
  isLocked = true
  await click('Home')
  expect(screen.getByRole('alert').textContent).toBe('It is locked.')
})
