import { afterEach, expect, test, vi } from 'vitest'
import { within } from './pages'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('the timeout for a page’s response doesn’t include the time that the computer sleeps', async () => {
  vi.useFakeTimers()
  const performanceNow = vi.spyOn(performance, 'now')
  for (const now of [0, 3_600_000]) performanceNow.mockReturnValueOnce(now)
  const never = new Promise(() => {})
  const result = within(never, 1_000)
  const onRejected = vi.fn()
  result.catch(onRejected)
  await vi.advanceTimersByTimeAsync(1_000)
  expect(onRejected).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1_000)
  await expect(result).rejects.toThrow('The page did not respond.')
})
