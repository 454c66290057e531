import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readViewing, setViewingReader } from './preview-viewing'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

test('readViewing() returns null if the preview fails or doesn’t respond within 500 ms', async () => {
  const readers = [
    () => Promise.reject(new Error('gone')),
    () => new Promise<never>(() => {}),
    () => Promise.resolve({ page: 'cart' }),
  ]
  const results = []
  for (const reader of readers) {
    const stop = setViewingReader(reader)
    const result = readViewing('1')
    await vi.advanceTimersByTimeAsync(500)
    results.push(await result)
    stop()
  }
  expect(results).toEqual([null, null, { page: 'cart' }])
  expect(vi.getTimerCount()).toBe(0)
})

test('unregistering a callback that has already been replaced keeps the current callback', async () => {
  const stopFirst = setViewingReader(async () => ({ page: 'old' }))
  const stopSecond = setViewingReader(async () => ({ page: 'new' }))
  stopFirst()
  expect(await readViewing('1')).toEqual({ page: 'new' })
  stopSecond()
  expect(await readViewing('1')).toBeNull()
})
