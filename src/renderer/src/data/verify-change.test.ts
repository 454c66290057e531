import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { failure, type Result, success } from '#shared/result'
import { installFakeTessly } from '../fake-core/fake-tessly'
import { advanceTime } from '../fake-core/hand'
import { addListItemOnce, NOT_PROCESSED_CODE, verifyChange } from './verify-change'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('verifyChange() returns the created item even if the response never arrives', async () => {
  const find = vi.fn().mockRejectedValueOnce(new Error('Not now.')).mockResolvedValueOnce(null)
  find.mockResolvedValue({ id: 'new' })
  const result = verifyChange(new Promise(() => {}), find)
  await advanceTime(45)
  expect(await result).toEqual(success({ id: 'new' }))
})

test('verifyChange() returns the response even if it arrives late, and then stops checking for the change', async () => {
  const find = vi.fn().mockResolvedValue(null)
  const response: Result<unknown> = failure('Refused.')
  const result = verifyChange(new Promise((resolve) => setTimeout(() => resolve(response), 20_000)), find)
  await advanceTime(120)
  expect([await result, find.mock.calls.length]).toEqual([response, 1])
})

test('when a change is rejected because of an expired session, reports that nothing was changed', async () => {
  const response = failure(ERROR_MESSAGES.signedOut, 'UNAUTHORIZED')
  const expected = failure('You were signed out, so nothing was changed or sent.', 'UNAUTHORIZED')
  expect(await verifyChange(Promise.resolve(response), null)).toEqual(expected)
})

const GATEWAY_TIMEOUT: Result<unknown> = { ...failure('Try again later.'), unknownOutcome: 'at work' }

/** A service behind a gateway that times out at once. `sent` is what the service has sent by now. */
function startService(afterMs: number) {
  const sent: { id: string; hasFinished?: boolean }[] = []
  const state = { sent, isReadable: true, postCount: 0 }
  const { api } = installFakeTessly({
    'api:call': () => {
      state.postCount += 1
      setTimeout(() => sent.push({ id: `sent-${state.postCount}` }), afterMs)
      return GATEWAY_TIMEOUT
    },
  })
  vi.stubGlobal('tessly', api)
  const list = async () => {
    if (!state.isReadable) throw new Error('Not now.')
    return [...sent]
  }
  const hasFinished = (item: (typeof sent)[0]) => item.hasFinished === true
  const send = () => addListItemOnce('/builds/trigger', { appId: 'a' }, { list, pick: ([first]) => first, hasFinished })
  return { state, send }
}

test('addListItemOnce() sends nothing and returns an error if the current list can’t be loaded', async () => {
  const { state, send } = startService(0)
  state.isReadable = false
  expect(await send()).toEqual(failure('Not now. Nothing was changed or sent.', NOT_PROCESSED_CODE))
  expect(state.postCount).toBe(0)
})

test.each([
  ['during the outcome check', 40, 1],
  ['after the outcome check has timed out', 90, 1],
])('deduplicates identical requests, even if the first one completes %s', async (_when, seconds, expectedCount) => {
  const { state, send } = startService(seconds * 1000)
  const results = [send(), send()]
  await advanceTime(75)
  const isLate = seconds > 75
  for (const result of await Promise.all(results)) expect(result.ok).toBe(!isLate)
  await advanceTime(60)
  if (isLate) {
    // Nothing is sent unless the list can be read.
    state.isReadable = false
    expect(await send()).toEqual(failure('Not now.', NOT_PROCESSED_CODE))
    state.isReadable = true
    expect(await send()).toEqual(success({ id: 'sent-1' }))
  }
  expect(state.postCount).toBe(expectedCount)
})

test('a finished item from an earlier request doesn’t count as the result of the next request', async () => {
  const { state, send } = startService(90_000)
  const first = send()
  await advanceTime(120)
  expect((await first).ok).toBe(false)
  for (const item of state.sent) item.hasFinished = true
  const second = send()
  await advanceTime(120)
  expect([(await second).ok, state.postCount]).toEqual([false, 2])
})
