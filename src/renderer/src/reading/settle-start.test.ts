import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { failure, type Result, success } from '#shared/result'
import { settleStart } from './settle-start'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('what was started shows though its answer never comes', async () => {
  const find = vi.fn().mockRejectedValueOnce(new Error('Not now.')).mockResolvedValueOnce(null)
  find.mockResolvedValue({ id: 'new' })
  const settled = settleStart(new Promise(() => {}), find)
  await vi.advanceTimersByTimeAsync(45_000)
  expect(await settled).toEqual(success({ id: 'new' }))
})

test('a late answer counts, and nothing is looked for after it', async () => {
  const find = vi.fn().mockResolvedValue(null)
  const answer: Result<unknown> = failure('Refused.')
  const settled = settleStart(new Promise((resolve) => setTimeout(() => resolve(answer), 20_000)), find)
  await vi.advanceTimersByTimeAsync(120_000)
  expect([await settled, find.mock.calls.length]).toEqual([answer, 1])
})
