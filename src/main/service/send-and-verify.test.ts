import { expect, test, vi } from 'vitest'
import { ApiError } from './api-error'
import { sendAndVerify } from './send-and-verify'

vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))

test('after a few timeouts, gives up checking whether a change was made', async () => {
  const now = vi.spyOn(performance, 'now').mockReturnValue(0)
  const check = vi.fn(async () => {
    // How long a request takes to fail in a network that drops everything.
    now.mockReturnValue(performance.now() + 32_000)
    throw new Error('Nobody answers.')
  })
  const lostResponse = new ApiError('Lost.', { status: 0, unknownOutcome: 'at work' })
  const result = sendAndVerify(() => Promise.reject(lostResponse), check)
  await expect(result).rejects.toThrow('not sure if your change went through')
  expect(check.mock.calls.length).toBeLessThan(5)
  now.mockRestore()
})
